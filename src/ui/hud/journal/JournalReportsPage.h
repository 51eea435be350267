#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class JournalTurns;
class ReportData;
class SearchField;
class TemplateJournalReport;

// The reports that the player has read, under their turns, and a search over them.
class JournalReportsPage : public Component {
public:
    static void Describe(Description<JournalReportsPage>& description);

    void Setup();
    void AddReport(const Ref<ReportData>& report);
    bool IsInputFieldEnabled() const;

protected:
    void OnCreated() override;

private:
    void OnSearch(const std::string& text);

    Ref<JournalTurns> turns;
    Ref<TemplateJournalReport> templateJournalReport;
    Ref<SearchField> searchField;
    Ref<SceneObject> searchContainer;
    Ref<SceneObject> nothingFound;

    std::vector<Ref<TemplateJournalReport>> instantiatedJournalReports;
    std::vector<Ref<TemplateJournalReport>> instantiatedSearchEntries;
};
