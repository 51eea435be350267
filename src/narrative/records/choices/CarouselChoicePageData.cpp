#include "narrative/records/choices/CarouselChoicePageData.h"

const FieldTable CarouselChoicePageProperties::table = {
    Text<&CarouselChoicePageProperties::title>("Title"),
    Picture<&CarouselChoicePageProperties::imagePath>("ImageName", "Paged Decision Panel"),
    TextList<&CarouselChoicePageProperties::options>("Option", 6, Means::Record("CarouselChoiceOption")),
};

const RecordKind CarouselChoicePageData::kind = {
    "IsCarouselChoicePage",
    New<CarouselChoicePageData>,
    {Block<&CarouselChoicePageData::carouselChoicePageProperties>()}};
