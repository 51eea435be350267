#include "online/accounts/VerifyEmailPage.h"

#include "online/accounts/LoginPanel.h"
#include "online/ui/OverlayPanel.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

static const ComponentClass<VerifyEmailPage> registration;

void VerifyEmailPage::Describe(Description<VerifyEmailPage>& description) {
    using Self = VerifyEmailPage;
    description.Fields<&Self::resendEmailButton, &Self::errorText, &Self::resendEmailCooldownTimeSeconds>()
        .Operations<&Self::OnDefaultButtonClick, &Self::OnResendEmailButtonClick>();
}

void VerifyEmailPage::OnSwitchedOn() {
    errorText->Object().SetActive(!resendEmailButton->IsInteractable());
}

void VerifyEmailPage::OnDefaultButtonClick() {
    const Ref<Panels> panels = Panels::Instance();
    panels->OverlayPanel()->Hide();
    panels->LoginPanel()->Open(LoginPanel::LoginPanelState::Login);
}

void VerifyEmailPage::OnResendEmailButtonClick() {
    resendEmailButton->SetInteractable(false);
    errorText->SetText("");
    Managers::Instance()->AuthManager()->SendVerificationEmail(
        [page = Ref<VerifyEmailPage>(this)](const AuthManager::AuthActionResult& result) {
            if (page)
                page->ShowAnswer(result);
        });
}

void VerifyEmailPage::ShowAnswer(const AuthManager::AuthActionResult& result) {
    if (result.success) {
        CoolDown();
        return;
    }
    errorText->SetText(result.errorMessage);
    errorText->Object().SetActive(true);
    resendEmailButton->SetInteractable(true);
}

std::string VerifyEmailPage::DurationText(int seconds) {
    const bool isShort = seconds < 60;
    const int count = isShort ? seconds : seconds / 60;
    return std::to_string(count) + (isShort ? " second" : " minute") + (count == 1 ? "" : "s");
}

Sequence VerifyEmailPage::CoolDown() {
    errorText->SetText("Verification email resent. <br>Please wait " +
                       DurationText(resendEmailCooldownTimeSeconds) + " before trying again.");
    errorText->Object().SetActive(true);
    co_await Seconds(resendEmailCooldownTimeSeconds);
    resendEmailButton->SetInteractable(true);
    errorText->Object().SetActive(false);
}
