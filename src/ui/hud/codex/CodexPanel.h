#pragma once

#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/SidePanel.h"
#include "ui/hud/navigation/IToggledPanel.h"

#include <string>

class CodexEntryData;
class CodexEntryPage;
class CodexMenuPage;
class PageStrip;

// The encyclopaedia of the story's people, places and past: its contents, and one article.
//
// Several records may have one title: they are variants of one article, of which one is enabled. Whatever
// leads to a variant that has been replaced opens the one that counts now.
class CodexPanel : public SidePanel,
                   public IRefreshablePanel,
                   public IPanelWithHyperlinks,
                   public IToggledPanel {
public:
    enum class CodexPanelPage { Menu = 0, Entry = 1 };

    static void Describe(Description<CodexPanel>& description);

    // Whether there is an article to open: asked by whatever offers a click.
    static bool CanOpen(const std::string& title);

    void GoToCodexEntry(const Ref<CodexEntryData>& entry);
    // What leads nowhere is logged.
    void GoToCodexEntryByTitle(const std::string& title);
    void GoToCodexEntryByNameInDatabase(const std::string& nameInDatabase);
    void GoToCodexEntryByArticyId(const std::string& articyId);

    // Switches this variant on and the others of its title off, and tells the player. The script function of
    // that name does it when the story fragment has ended.
    static void EnableCodexEntry(const Ref<CodexEntryData>& entry);

    void OnCodexPanelPageChange(CodexPanelPage page);
    void OnHomeClick() { OnCodexPanelPageChange(CodexPanelPage::Menu); }
    // An operation of the war has begun or ended.
    void SetGoToLocationButtonState();

    void Setup();
    RefreshStep StepOfRefresh() const override { return RefreshStep::Codex; }
    void Refresh() override { Setup(); }
    NavigationToggleType GetNavigationToggleType() const override { return NavigationToggleType::Codex; }
    bool TakesTyping() const override;

protected:
    void OnCreated() override;
    void OnShown() override;

private:
    static void EnableCodexEntryLater(const std::string& nameInDatabase);
    static void EnableCodexEntryNamed(const std::string& nameInDatabase);
    void ShowEnabled(const Ref<CodexEntryData>& entry, bool isUpdate);
    void Announce(const Ref<CodexEntryData>& entry, bool isUpdate);
    void OnMarkChanged();

    Ref<CodexMenuPage> codexMenuPage;
    Ref<CodexEntryPage> codexEntryPage;
    Ref<PageStrip> pages;
    bool isContentsRead = false; // only once somebody looks at them
};
