#pragma once

#include "platform/scene/Ref.h"
#include "ui/hud/navigation/NavigationToggleType.h"

class NarrativeRecord;
struct RecordKind;

// What panels say to have toggles in the navigation bar. It finds them in the scene, opens and closes them,
// and follows them when others do; nothing needs to be registered.

// A panel that is there in every story.
class IToggledPanel {
public:
    virtual ~IToggledPanel() = default;
    virtual NavigationToggleType GetNavigationToggleType() const = 0;
};

// A panel that shows one of several records: each record whose condition holds has a toggle of its own.
class IRecordPanel {
public:
    virtual ~IRecordPanel() = default;
    virtual const RecordKind& KindOfRecords() const = 0; // GraphPanelData::kind
    virtual void ShowRecord(const Ref<NarrativeRecord>& record) = 0;
    // None while it is closed.
    virtual Ref<NarrativeRecord> ShownRecord() const = 0;
};
