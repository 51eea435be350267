#include "narrative/records/hud/HUDStatData.h"

const FieldTable HUDStatProperties::table = {
    Text<&HUDStatProperties::title>("StatName"),
    Picture<&HUDStatProperties::imagePath>("StatIconName", "Icons"),
    Text<&HUDStatProperties::statVariable>("StatVariable", Means::Variable),
    Text<&HUDStatProperties::modifiersTotalVariable>("ModifiersTotalVariable", Means::Variable),
    Bool<&HUDStatProperties::isStatValueColored>("IsStatValueColored"),
    Bool<&HUDStatProperties::hasMinValue>("HasMinValue"),
    VariableValue<&HUDStatProperties::minValue>("MinValueVariable"),
    Bool<&HUDStatProperties::hasMaxValue>("HasMaxValue"),
    VariableValue<&HUDStatProperties::maxValue>("MaxValueVariable"),
    TextList<&HUDStatProperties::modifiers>("Modifier", 48, Means::Record("HUDPeriodicStatModifier")),
};

const RecordKind HUDStatData::kind = {
    "IsHUDStat",
    New<HUDStatData>,
    {Block<&HUDStatData::hudStatProperties>(), Block<&HUDStatData::appBundleProperties>()}};
