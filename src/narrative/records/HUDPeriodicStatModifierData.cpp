#include "narrative/records/HUDPeriodicStatModifierData.h"

const FieldTable HUDPeriodicStatModifierProperties::table = {
    Text<&HUDPeriodicStatModifierProperties::variable>("ModifierValueVariable"),
    Text<&HUDPeriodicStatModifierProperties::condition>("ModifierCondition"),
    Text<&HUDPeriodicStatModifierProperties::description>("ModifierDescription"),
};

const RecordKind HUDPeriodicStatModifierData::kind = {
    "IsHUDPeriodicStatModifier",
    New<HUDPeriodicStatModifierData>,
    {Block<&HUDPeriodicStatModifierData::hudPeriodicStatModifierProperties>()}};
