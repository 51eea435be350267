#include "narrative/records/people/ConnectionData.h"

const FieldTable ConnectionProperties::table = {
    Text<&ConnectionProperties::name>("ConnectionName"),
    Text<&ConnectionProperties::title>("ConnectionTitle"),
    Picture<&ConnectionProperties::imagePath>("ImageName", "Codex Entries"),
    Text<&ConnectionProperties::affiliationName>("AffiliationName"),
    Picture<&ConnectionProperties::affiliationImagePath>("AffiliationImageName", "Connections"),
};

const RecordKind ConnectionData::kind = {
    "IsConnection", New<ConnectionData>, {Block<&ConnectionData::connectionProperties>()}};
