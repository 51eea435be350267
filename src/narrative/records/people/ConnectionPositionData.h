#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// Who holds a position.
struct ConnectionPositionProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    bool isNotificationActive = false; // changed since its page was last looked at
    bool hideOnEmptyConnection = false;
    std::string assignedConnection; // empty: vacant
};

// An office or a seat that somebody holds, or nobody.
class ConnectionPositionData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::string& AssignedConnection() const { return connectionPositionProperties.assignedConnection; }
    // "" or "empty" leaves the position vacant.
    void SetAssignedConnection(std::string name);
    bool IsNotificationActive() const { return connectionPositionProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(connectionPositionProperties.isNotificationActive, isActive);
    }

    ConnectionPositionProperties connectionPositionProperties;
};
