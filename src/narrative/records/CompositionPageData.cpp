#include "narrative/records/CompositionPageData.h"

const FieldTable CompositionPageProperties::table = {
    Text<&CompositionPageProperties::name>("PageName"),
    Picture<&CompositionPageProperties::imagePath>("PageIcon", "Connections"),
    Text<&CompositionPageProperties::title>("Title"),
    Text<&CompositionPageProperties::currentComposition>("CurrentComposition"),
    TextList<&CompositionPageProperties::positions>("Position", 12),
};

const RecordKind CompositionPageData::kind = {"IsCompositionPage",
                                              New<CompositionPageData>,
                                              {Block<&CompositionPageData::compositionPageProperties>()}};
