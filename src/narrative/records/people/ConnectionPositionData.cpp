#include "narrative/records/people/ConnectionPositionData.h"

const FieldTable ConnectionPositionProperties::table = {
    Text<&ConnectionPositionProperties::name>("PositionName"),
    Bool<&ConnectionPositionProperties::isNotificationActive>("IsNotificationActive"),
    Bool<&ConnectionPositionProperties::hideOnEmptyConnection>("HideOnEmptyConnection"),
    Text<&ConnectionPositionProperties::assignedConnection>("AssignedConnection",
                                                            Means::Record("Connection")),
};

const RecordKind ConnectionPositionData::kind = {
    "IsConnectionPosition",
    New<ConnectionPositionData>,
    {Block<&ConnectionPositionData::connectionPositionProperties>()}};

void ConnectionPositionData::SetAssignedConnection(std::string name) {
    Store(connectionPositionProperties.assignedConnection, name == "empty" ? "" : std::move(name));
}
