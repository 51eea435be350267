#include "narrative/records/reading/OverviewCategoryProperties.h"

const FieldTable OverviewCategoryProperties::table = {
    Enumeration<&OverviewCategoryProperties::overviewCategory>("Category"),
};
