#pragma once

#include "platform/scene/Component.h"

#include <string>

class ReportData;
class Text;

// A report that was read, as a slip pasted into the notebook. A press opens it again.
class TemplateJournalReport : public Component {
public:
    static void Describe(Description<TemplateJournalReport>& description);

    void Setup(const Ref<ReportData>& reportData);
    const Ref<ReportData>& GetReportData() const { return currentReportData; }
    void OnClick();

    // Of the token that the report came from; none when it came from nowhere.
    static std::string FindPlaceOf(const ReportData& report);

private:
    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<ReportData> currentReportData;
};
