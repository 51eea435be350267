#include "narrative/records/choices/MultipleChoiceOptionData.h"

const FieldTable MultipleChoiceOptionProperties::table = {
    Text<&MultipleChoiceOptionProperties::title>("Title"),
    Text<&MultipleChoiceOptionProperties::condition>("Condition", Means::Condition),
    Text<&MultipleChoiceOptionProperties::instruction>("Instruction", Means::Instruction),
    WholeNumber<&MultipleChoiceOptionProperties::panelCounterIncrement>("PanelCounterIncrement"),
    WholeNumber<&MultipleChoiceOptionProperties::panelBarIncrement>("PanelBarIncrement"),
};

const RecordKind MultipleChoiceOptionData::kind = {
    "IsMultipleChoiceOption",
    New<MultipleChoiceOptionData>,
    {Block<&MultipleChoiceOptionData::multipleChoiceOptionProperties>()}};
