#include "online/ui/ConsentPanel.h"

#include "online/services/AnalyticsManager.h"
#include "online/services/OnlineSettings.h"
#include "platform/device/Device.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<ConsentPanel> registration;
static const PanelClass<ConsentPanel> slot;

void ConsentPanel::Describe(Description<ConsentPanel>& description) {
    using Self = ConsentPanel;
    description.Inherits<LetterPanel>()
        .Fields<&Self::privacyPolicyLink>()
        .Operations<&Self::OnAcceptClick, &Self::OnDeclineClick, &Self::OnOrriskGamesPrivacyPolicyClick>();
}

void ConsentPanel::OnCreated() {
    LetterPanel::OnCreated();
    privacyPolicyLink->SetActive(!OnlineSettings::Instance().privacyPolicy.empty());
}

void ConsentPanel::RegisterToOnConsentCompleted(Ref<Referable> owner, std::function<void()> callback) {
    onConsentCompleted.Add(std::move(owner), std::move(callback));
}

void ConsentPanel::OnAcceptClick() {
    Managers::Instance()->AnalyticsManager()->OptIn();
    Hide();
    onConsentCompleted.Raise();
}

void ConsentPanel::OnDeclineClick() {
    Managers::Instance()->AnalyticsManager()->OptOut();
    Hide();
    onConsentCompleted.Raise();
}

void ConsentPanel::OnOrriskGamesPrivacyPolicyClick() {
    Device::OpenAddress(OnlineSettings::Instance().privacyPolicy);
}
