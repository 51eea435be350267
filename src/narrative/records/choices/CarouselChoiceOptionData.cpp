#include "narrative/records/choices/CarouselChoiceOptionData.h"

const FieldTable CarouselChoiceOptionProperties::table = {
    Text<&CarouselChoiceOptionProperties::title>("Title"),
    Text<&CarouselChoiceOptionProperties::description>("Description"),
    Text<&CarouselChoiceOptionProperties::condition>("Condition", Means::Condition),
    Text<&CarouselChoiceOptionProperties::instruction>("Instruction", Means::Instruction),
    WholeNumber<&CarouselChoiceOptionProperties::panelCounterIncrement>("PanelCounterIncrement"),
    WholeNumber<&CarouselChoiceOptionProperties::panelBarIncrement>("PanelBarIncrement"),
};

const RecordKind CarouselChoiceOptionData::kind = {
    "IsCarouselChoiceOption",
    New<CarouselChoiceOptionData>,
    {Block<&CarouselChoiceOptionData::carouselChoiceOptionProperties>()}};
