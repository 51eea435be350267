#include "ui/hud/connections/TemplateConnectionPosition.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/ConnectionData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/codex/CodexPanel.h"
#include "util/Log.h"

static const ComponentClass<TemplateConnectionPosition> registration;

namespace {

constexpr float askew = 3.0f; // degrees

// None for a vacant post, and for one whose holder no record tells of.
Ref<ConnectionData> FindHolder(const ConnectionPositionData& position) {
    const std::string& name = position.AssignedConnection();
    if (name.empty())
        return nullptr;
    const Ref<ConnectionData> holder = ArticyDataManager::Find<ConnectionData>(name);
    if (!holder)
        Log::Error("Cant find connection data with name: " + name);
    return holder;
}

} // namespace

void TemplateConnectionPosition::Describe(Description<TemplateConnectionPosition>& description) {
    using Self = TemplateConnectionPosition;
    description
        .Fields<&Self::frame, &Self::connectionImage, &Self::connectionName, &Self::emptyConnectionName,
                &Self::connectionTitle, &Self::affiliationImage, &Self::affiliationTooltipText,
                &Self::notificationIcon, &Self::button>()
        .Operations<&Self::OnConnectionClick, &Self::OnAffiliationClick>();
}

void TemplateConnectionPosition::Setup(const Ref<ConnectionPositionData>& connectionPositionData) {
    Panels::Instance()->NotificationPanel()->onIsConnectionPositionNotificationActiveChange.Add(
        this, &TemplateConnectionPosition::OnIsNotificationActiveChange);
    currentConnectionPositionData = connectionPositionData;
    ShowHolder(FindHolder(*connectionPositionData));
    notificationIcon->SetShowing(connectionPositionData->IsNotificationActive());
}

void TemplateConnectionPosition::ShowHolder(const Ref<ConnectionData>& holder) {
    const ConnectionProperties person = holder ? holder->connectionProperties : ConnectionProperties();
    const std::string& post = currentConnectionPositionData->connectionPositionProperties.name;
    connectionName->Object().SetActive(static_cast<bool>(holder));
    emptyConnectionName->Object().SetActive(!holder);
    connectionName->SetText(StringExtensions::ToVariableFormatted(person.name));
    connectionTitle->SetText(StringExtensions::ToVariableFormatted(post.empty() ? person.title : post));
    StoryPicture::Show(connectionImage, StoryPicture::PathOf(person.imagePath));
    StoryPicture::Show(affiliationImage, StoryPicture::PathOf(person.affiliationImagePath));
    affiliationTooltipText->SetText(StringExtensions::ToVariableFormatted(person.affiliationName));
    frame->Transform().SetLocalRotation({0.0f, 0.0f, holder ? 0.0f : askew});

    codexTitle = person.name;
    button->SetInteractable(CodexPanel::CanOpen(codexTitle));
}

void TemplateConnectionPosition::OnIsNotificationActiveChange(Ref<ConnectionPositionData> position,
                                                              bool isActive) {
    if (position->nameInDatabase == currentConnectionPositionData->nameInDatabase)
        notificationIcon->SetShowing(isActive);
}

void TemplateConnectionPosition::OnConnectionClick() {
    notificationIcon->Hide();
    Panels::Instance()->CodexPanel()->GoToCodexEntryByTitle(codexTitle);
}
