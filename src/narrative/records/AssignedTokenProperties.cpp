/*
 * Ties a single text member to the database field that holds a token.
 */
#include "narrative/records/AssignedTokenProperties.h"

const FieldTable AssignedTokenProperties::table = {
    Text<&AssignedTokenProperties::assignedToken>("AssignedToken", Means::Token),
};
