#include "narrative/records/reading/NewsCategoryData.h"

const FieldTable NewsCategoryProperties::table = {
    Text<&NewsCategoryProperties::isNewspaperDisabledCondition>("IsNewspaperDisabledCondition",
                                                                Means::Condition),
    Picture<&NewsCategoryProperties::buttonImagePath>("ButtonImageName", "News Panel"),
    Picture<&NewsCategoryProperties::buttonSelectedImagePath>("ButtonImageNameSelected", "News Panel"),
    Picture<&NewsCategoryProperties::newspaperLogoImagePath>("NewspaperLogo", "News Panel"),
    Picture<&NewsCategoryProperties::engravingImagePath>("EngravingImageName", "News Panel"),
};

const RecordKind NewsCategoryData::kind = {
    "IsNewsCategory",
    New<NewsCategoryData>,
    {Block<&NewsCategoryData::newsCategoryProperties>(), Block<&NewsCategoryData::appBundleProperties>()}};
