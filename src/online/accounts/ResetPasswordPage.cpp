#include "online/accounts/ResetPasswordPage.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"

#include <utility>

static const ComponentClass<ResetPasswordPage> registration;

void ResetPasswordPage::Describe(Description<ResetPasswordPage>& description) {
    description.Inherits<LoginPanelPage>().Fields<&ResetPasswordPage::notificationText>();
}

void ResetPasswordPage::Setup() {
    LoginPanelPage::Setup();
    notificationText->SetActive(false);
}

void ResetPasswordPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.SendPasswordResetMail(Email(), std::move(callback));
}

void ResetPasswordPage::OnSuccess() {
    errorText->SetText("");
    notificationText->SetActive(true);
}

void ResetPasswordPage::OnErrorOccurred(const std::string& errorMessage) {
    LoginPanelPage::OnErrorOccurred(errorMessage);
    notificationText->SetActive(false);
}
