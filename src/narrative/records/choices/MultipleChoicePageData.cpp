#include "narrative/records/choices/MultipleChoicePageData.h"

const FieldTable MultipleChoicePageProperties::table = {
    Text<&MultipleChoicePageProperties::title>("Title"),
    Text<&MultipleChoicePageProperties::subtitle>("Subtitle"),
    WholeNumber<&MultipleChoicePageProperties::minimumChoiceCount>("MinimumChoiceCount"),
    WholeNumber<&MultipleChoicePageProperties::maximumChoiceCount>("MaximumChoiceCount"),
    TextList<&MultipleChoicePageProperties::options>("Option", 12, Means::Record("MultipleChoiceOption")),
};

const RecordKind MultipleChoicePageData::kind = {
    "IsMultipleChoicePage",
    New<MultipleChoicePageData>,
    {Block<&MultipleChoicePageData::multipleChoicePageProperties>()}};
