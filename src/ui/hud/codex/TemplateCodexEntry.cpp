#include "ui/hud/codex/TemplateCodexEntry.h"

#include "narrative/records/reading/CodexEntryData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/codex/CodexEntries.h"
#include "ui/hud/codex/CodexPanel.h"

static const ComponentClass<TemplateCodexEntry> registration;

void TemplateCodexEntry::Describe(Description<TemplateCodexEntry>& description) {
    using Self = TemplateCodexEntry;
    description.Fields<&Self::titleText, &Self::pageText, &Self::notificationIcon>()
        .Operations<&Self::OnClick>();
}

void TemplateCodexEntry::OnCreated() {
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->onIsCodexEntryNotificationActiveChange.Add(this, &TemplateCodexEntry::OnMarkChanged);
}

void TemplateCodexEntry::Setup(const Ref<CodexEntryData>& entry, int page) {
    currentCodexEntryData = entry;
    titleText->SetText(StringExtensions::ToVariableFormatted(entry->codexEntryProperties.title));
    pageText->SetText(std::to_string(page));
    notificationIcon->SetShowing(entry->IsNotificationActive());
}

void TemplateCodexEntry::OnMarkChanged(Ref<CodexEntryData> entry, bool isNew) {
    if (entry->codexEntryProperties.title == currentCodexEntryData->codexEntryProperties.title)
        notificationIcon->SetShowing(isNew);
}

void TemplateCodexEntry::OnClick() {
    const Ref<CodexEntryData> entry = CodexEntries::FindCurrent(currentCodexEntryData);
    Panels::Instance()->CodexPanel()->GoToCodexEntry(entry);
    if (!entry->IsNotificationActive())
        return;
    entry->SetIsNotificationActive(false);
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->onIsCodexEntryNotificationActiveChange.Raise(entry, false);
}
