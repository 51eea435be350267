#include "narrative/records/map/AssignedTokenProperties.h"

const FieldTable AssignedTokenProperties::table = {
    Text<&AssignedTokenProperties::assignedToken>("AssignedToken", Means::Token),
};
