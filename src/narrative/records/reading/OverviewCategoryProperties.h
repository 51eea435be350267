#pragma once

#include "narrative/records/PanelTypes.h"
#include "narrative/records/RecordField.h"

// The tab of the overview that lists a policy or a situation.
struct OverviewCategoryProperties : PropertyBlock {
    static const FieldTable table;

    OverviewCategoryType overviewCategory{};
};
