#include "narrative/records/people/CompositionPageData.h"

const FieldTable CompositionPageProperties::table = {
    Text<&CompositionPageProperties::name>("PageName"),
    Picture<&CompositionPageProperties::imagePath>("PageIcon", "Connections"),
    Text<&CompositionPageProperties::title>("Title"),
    Text<&CompositionPageProperties::currentComposition>("CurrentComposition", Means::Record("Composition")),
    TextList<&CompositionPageProperties::positions>("Position", 12, Means::Record("ConnectionPosition")),
};

const RecordKind CompositionPageData::kind = {"IsCompositionPage",
                                              New<CompositionPageData>,
                                              {Block<&CompositionPageData::compositionPageProperties>()}};
