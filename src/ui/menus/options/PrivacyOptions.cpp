#include "ui/menus/options/PrivacyOptions.h"

#include "online/services/AnalyticsManager.h"
#include "online/services/OnlineSettings.h"
#include "online/ui/ConsentPanel.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/Managers.h"

static const ComponentClass<PrivacyOptions> registration;

void PrivacyOptions::Describe(Description<PrivacyOptions>& description) {
    using Self = PrivacyOptions;
    description.Fields<&Self::container, &Self::analyticsConsentRow>()
        .Operations<&Self::OnAnalyticsConsentClick, &Self::OnRequestDataDeletionClick>();
}

void PrivacyOptions::OnSwitchedOn() {
    const OnlineSettings& settings = OnlineSettings::Instance();
    container->SetActive(!settings.analytics.empty() || !settings.server.empty());
    analyticsConsentRow->SetActive(static_cast<bool>(Panels::Instance()->ConsentPanel()));
}

void PrivacyOptions::OnAnalyticsConsentClick() {
    Panels::Instance()->ConsentPanel()->Show();
}

void PrivacyOptions::OnRequestDataDeletionClick() {
    PlayerPrompt::Ask("Are you sure you want to request deletion of your data?",
                      [] { Managers::Instance()->AnalyticsManager()->RequestDataDeletion(); });
}
