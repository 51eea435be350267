#include "narrative/records/flow/AppBundleData.h"

const FieldTable AppBundleConfigurationProperties::table = {
    Bool<&AppBundleConfigurationProperties::isIncluded>("IsIncluded"),
    SeparatedTexts<&AppBundleConfigurationProperties::includedVariableSets>("IncludedVariableSets"),
};

const RecordKind AppBundleData::kind = {
    "IsAppBundle", New<AppBundleData>, {Block<&AppBundleData::appBundleConfigurationProperties>()}};
