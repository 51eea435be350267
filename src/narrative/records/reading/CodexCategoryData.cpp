#include "narrative/records/reading/CodexCategoryData.h"

const FieldTable CodexCategoryProperties::table = {
    WholeNumber<&CodexCategoryProperties::codexCategoryIndex>("CodexCategoryIndex"),
};

const RecordKind CodexCategoryData::kind = {
    "IsCodexCategory", New<CodexCategoryData>, {Block<&CodexCategoryData::codexCategoryProperties>()}};
