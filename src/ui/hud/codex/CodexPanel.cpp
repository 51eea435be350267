#include "ui/hud/codex/CodexPanel.h"

#include "flow/AtStoryFragmentEnd.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/Hyperlink.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/codex/CodexEntries.h"
#include "ui/hud/codex/CodexEntryPage.h"
#include "ui/hud/codex/CodexMenuPage.h"
#include "ui/hud/parts/PageStrip.h"
#include "util/Log.h"

static const ComponentClass<CodexPanel> registration;
static const PanelClass<CodexPanel> slot;

void CodexPanel::Describe(Description<CodexPanel>& description) {
    using Self = CodexPanel;
    description.Inherits<SidePanel>()
        .Fields<&Self::codexMenuPage, &Self::codexEntryPage, &Self::pages>()
        .Operations<&Self::OnHomeClick>();
}

void CodexPanel::OnCreated() {
    SidePanel::OnCreated();
    FunctionRegistry::Register(this, "EnableCodexEntry", &CodexPanel::EnableCodexEntryLater,
                               {Means::Record("CodexEntry")});
    Hyperlink::OnCodexEntryWanted().Add(this, &CodexPanel::GoToCodexEntryByArticyId);
}

// --- reading

void CodexPanel::Setup() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->onIsCodexEntryNotificationActiveChange.Add(this, &CodexPanel::OnMarkChanged);
    isContentsRead = IsShowing();
    if (IsShowing())
        codexMenuPage->Setup();
    else
        codexMenuPage->ShowBadges();
}

void CodexPanel::OnShown() {
    if (!isContentsRead)
        codexMenuPage->Setup();
    isContentsRead = true;
}

void CodexPanel::OnMarkChanged() {
    codexMenuPage->ShowBadges();
}

void CodexPanel::OnCodexPanelPageChange(CodexPanelPage page) {
    if (page == CodexPanelPage::Menu)
        codexEntryPage->Leave();
    if (IsShowing())
        pages->GoTo(static_cast<int>(page));
    else
        pages->GoToAtOnce(static_cast<int>(page));
}

bool CodexPanel::TakesTyping() const {
    return codexMenuPage->IsInputFieldEnabled();
}

void CodexPanel::SetGoToLocationButtonState() {
    codexEntryPage->SetGoToLocationButtonState();
}

// --- opening an article

bool CodexPanel::CanOpen(const std::string& title) {
    return Panels::Instance()->CodexPanel() &&
           CodexEntries::FindEnabled(StringExtensions::ToVariableFormatted(title));
}

void CodexPanel::GoToCodexEntry(const Ref<CodexEntryData>& entry) {
    const Ref<CodexEntryData> current = CodexEntries::FindCurrent(entry);
    if (current != codexEntryPage->GetCodexEntryData())
        codexEntryPage->Setup(current, true);
    OnCodexPanelPageChange(CodexPanelPage::Entry);
    Show();
}

void CodexPanel::GoToCodexEntryByTitle(const std::string& title) {
    if (const auto entry = CodexEntries::FindEnabled(StringExtensions::ToVariableFormatted(title)))
        GoToCodexEntry(entry);
    else
        Log::Error("Can't find codex entry with title: " + title);
}

void CodexPanel::GoToCodexEntryByNameInDatabase(const std::string& nameInDatabase) {
    const auto entry = ArticyDataManager::Find<CodexEntryData>(nameInDatabase);
    if (entry && entry->IsEnabled())
        GoToCodexEntry(entry);
    else
        Log::Error("Can't find codex entry with name in database: " + nameInDatabase);
}

void CodexPanel::GoToCodexEntryByArticyId(const std::string& articyId) {
    for (const Ref<CodexEntryData>& entry : ArticyDataManager::CodexEntriesData()) {
        if (entry->id != articyId)
            continue;
        const Ref<CodexEntryData> current = CodexEntries::FindCurrent(entry);
        if (current->IsEnabled())
            GoToCodexEntry(current);
        else
            Log::Error("Can't find codex entry with same title for Articy ID in database: " + articyId);
        return;
    }
    Log::Error("Can't find codex entry with Articy ID in database: " + articyId);
}

// --- what the story changes

void CodexPanel::EnableCodexEntryLater(const std::string& nameInDatabase) {
    AtStoryFragmentEnd(&CodexPanel::EnableCodexEntryNamed, nameInDatabase);
}

void CodexPanel::EnableCodexEntryNamed(const std::string& nameInDatabase) {
    if (const auto entry = ArticyDataManager::Find<CodexEntryData>(nameInDatabase))
        EnableCodexEntry(entry);
    else
        Log::Error("Cant find codex entry with name: " + nameInDatabase);
}

void CodexPanel::EnableCodexEntry(const Ref<CodexEntryData>& entry) {
    if (entry->IsEnabled())
        return;
    const std::string& title = entry->codexEntryProperties.title;
    const bool isUpdate = static_cast<bool>(CodexEntries::FindEnabled(title));
    for (const Ref<CodexEntryData>& variant : ArticyDataManager::CodexEntriesData()) {
        const CodexEntryProperties& article = variant->codexEntryProperties;
        if (article.title == title && !article.isEnabledVariable.empty())
            DialogueState::WriteVariable(article.isEnabledVariable, variant == entry);
    }
    if (const Ref<CodexPanel> panel = Panels::Instance()->CodexPanel())
        panel->ShowEnabled(entry, isUpdate);
}

void CodexPanel::ShowEnabled(const Ref<CodexEntryData>& entry, bool isUpdate) {
    Announce(entry, isUpdate);
    const Ref<CodexEntryData> read = codexEntryPage->GetCodexEntryData();
    if (read && read->codexEntryProperties.title == entry->codexEntryProperties.title)
        codexEntryPage->Setup(entry, false);
    if (IsShowing())
        codexMenuPage->OnCategoryChanged(codexMenuPage->GetCategoryIndex());
    else
        isContentsRead = false;
}

void CodexPanel::Announce(const Ref<CodexEntryData>& entry, bool isUpdate) {
    entry->SetIsNotificationActive(true);
    const Ref<Panels> panels = Panels::Instance();
    const Ref<NotificationPanel> notifications = panels->NotificationPanel();
    if (!notifications)
        return;
    notifications->onIsCodexEntryNotificationActiveChange.Raise(entry, true);
    notifications->AddNotificationToQueue({isUpdate ? "Codex Entry Updated" : "Codex Entry Added",
                                           entry->codexEntryProperties.title, panels->GetIconSet().codex,
                                           [self = Ref<CodexPanel>(this), entry] {
                                               if (self)
                                                   self->GoToCodexEntry(entry);
                                           }});
}
