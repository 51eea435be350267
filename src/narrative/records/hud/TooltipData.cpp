#include "narrative/records/hud/TooltipData.h"

const FieldTable TooltipProperties::table = {
    Text<&TooltipProperties::title>("Title"),
    Text<&TooltipProperties::description>("Description"),
};

const RecordKind TooltipData::kind = {
    "IsTooltip",
    New<TooltipData>,
    {Block<&TooltipData::tooltipProperties>(), Block<&TooltipData::appBundleProperties>()}};
