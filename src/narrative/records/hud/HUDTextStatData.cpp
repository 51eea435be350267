#include "narrative/records/hud/HUDTextStatData.h"

const FieldTable HUDTextStatProperties::table = {
    Text<&HUDTextStatProperties::title>("StatName"),
    Text<&HUDTextStatProperties::statIntVariable>("StatIntVariable", Means::Variable),
    Text<&HUDTextStatProperties::calculationConditionalInstruction>("CalculationConditionalInstruction",
                                                                    Means::Record("ConditionalInstruction")),
    Text<&HUDTextStatProperties::veryGoodText>("VeryGoodText"),
    Text<&HUDTextStatProperties::goodText>("GoodText"),
    Text<&HUDTextStatProperties::neutralText>("NeutralText"),
    Text<&HUDTextStatProperties::badText>("BadText"),
    Text<&HUDTextStatProperties::veryBadText>("VeryBadText"),
};

const RecordKind HUDTextStatData::kind = {
    "IsHUDTextStat",
    New<HUDTextStatData>,
    {Block<&HUDTextStatData::hudTextStatProperties>(), Block<&HUDTextStatData::appBundleProperties>()}};
