#pragma once

#include "platform/scene/Component.h"

#include <string>

class ReportData;

// Keeps decisions, reports and the player's notes.
class JournalPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual std::string GetNotesText() const = 0;
    // A report was opened, and lies in the journal from now on.
    virtual void AddReportToJournalReportPage(const Ref<ReportData>& report) = 0;
};
