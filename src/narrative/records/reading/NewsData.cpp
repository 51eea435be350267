#include "narrative/records/reading/NewsData.h"

const FieldTable NewsProperties::table = {
    WholeNumber<&NewsProperties::turnNo>("TurnNo"),
    Bool<&NewsProperties::isNotificationActive>("IsNotificationActive"),
    Bool<&NewsProperties::isRead>("IsRead"),
    Text<&NewsProperties::isEnabledVariable>("IsEnabledVariable", Means::Variable),
    Text<&NewsProperties::title>("Title"),
    Text<&NewsProperties::description>("Description"),
    Required(Text<&NewsProperties::newspaper>("Newspaper", Means::Record("NewsCategory"))),
    WholeNumber<&NewsProperties::index>("Index"),
    Picture<&NewsProperties::engravingImagePath>("EngravingImageName", "News Panel"),
};

const RecordKind NewsData::kind = {"IsNews",
                                   New<NewsData>,
                                   {Block<&NewsData::newsProperties>(),
                                    Block<&NewsData::appBundleProperties>(),
                                    Block<&NewsData::tagsProperties>()}};
