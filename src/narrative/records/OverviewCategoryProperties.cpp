#include "narrative/records/OverviewCategoryProperties.h"

const FieldTable OverviewCategoryProperties::table = {
    Enumeration<&OverviewCategoryProperties::overviewCategory>("Category"),
};
