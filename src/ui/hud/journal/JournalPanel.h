#pragma once

#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/SidePanel.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <string>

class JournalDecisionsPage;
class JournalNotepadPage;
class JournalReportsPage;
class PageStrip;
class ReportData;
class Toggle;

// The president's notebook: what was decided, what the player writes, and the reports that were read.
//
// Its pages are written when it opens. The notes live in the active save.
class JournalPanel : public SidePanel,
                     public IPanelWithHyperlinks,
                     public IToggledPanel,
                     public IRefreshablePanel {
public:
    enum class JournalCategory { Decisions = 0, Notepad = 1, Reports = 2 };

    static void Describe(Description<JournalPanel>& description);

    // Back to the decisions, unless the player is writing.
    void Setup();
    NavigationToggleType GetNavigationToggleType() const override { return NavigationToggleType::Journal; }
    RefreshStep StepOfRefresh() const override { return RefreshStep::Journal; }
    void Refresh() override { Setup(); }
    bool TakesTyping() const override {
        return IsNotesInputFieldEnabled() || IsReportsSearchInputFieldEnabled();
    }

    void OnCategoryChanged(int index); // wired to the tabs
    // The player has opened it.
    void AddReportToJournalReportPage(const Ref<ReportData>& report);
    std::string GetNotesText() const;
    bool IsNotesInputFieldEnabled() const;
    bool IsReportsSearchInputFieldEnabled() const;

    // A script function: notes a decision, under its turn.
    static void EnableJournalEntry(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    void SetupPages();

    Ref<PageStrip> pagesContainer;
    Ref<JournalDecisionsPage> decisionsPage;
    Ref<JournalNotepadPage> notepadPage;
    Ref<JournalReportsPage> reportsPage;
    Ref<Toggle> firstCategory;
    Ref<SceneObject> reportsCategory;
};
