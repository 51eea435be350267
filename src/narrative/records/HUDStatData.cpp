#include "narrative/records/HUDStatData.h"

const FieldTable HUDStatProperties::table = {
    Text<&HUDStatProperties::title>("StatName"),
    Picture<&HUDStatProperties::imagePath>("StatIconName", "Icons"),
    Text<&HUDStatProperties::statVariable>("StatVariable"),
    Text<&HUDStatProperties::modifiersTotalVariable>("ModifiersTotalVariable"),
    Bool<&HUDStatProperties::isStatValueColored>("IsStatValueColored"),
    Bool<&HUDStatProperties::hasMinValue>("HasMinValue"),
    VariableValue<&HUDStatProperties::minValue>("MinValueVariable"),
    Bool<&HUDStatProperties::hasMaxValue>("HasMaxValue"),
    VariableValue<&HUDStatProperties::maxValue>("MaxValueVariable"),
    TextList<&HUDStatProperties::modifiers>("Modifier", 48),
};

const RecordKind HUDStatData::kind = {
    "IsHUDStat",
    New<HUDStatData>,
    {Block<&HUDStatData::hudStatProperties>(), Block<&HUDStatData::appBundleProperties>()}};
