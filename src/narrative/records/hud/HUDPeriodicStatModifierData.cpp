#include "narrative/records/hud/HUDPeriodicStatModifierData.h"

const FieldTable HUDPeriodicStatModifierProperties::table = {
    Text<&HUDPeriodicStatModifierProperties::variable>("ModifierValueVariable", Means::Variable),
    Required(Text<&HUDPeriodicStatModifierProperties::condition>("ModifierCondition", Means::Condition)),
    Text<&HUDPeriodicStatModifierProperties::description>("ModifierDescription"),
};

const RecordKind HUDPeriodicStatModifierData::kind = {
    "IsHUDPeriodicStatModifier",
    New<HUDPeriodicStatModifierData>,
    {Block<&HUDPeriodicStatModifierData::hudPeriodicStatModifierProperties>()}};
