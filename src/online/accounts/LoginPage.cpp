#include "online/accounts/LoginPage.h"

#include "online/accounts/LoginHelper.h"
#include "platform/scene/Description.h"

#include <utility>

static const ComponentClass<LoginPage> registration;

void LoginPage::Describe(Description<LoginPage>& description) {
    description.Inherits<LoginPanelPage>();
}

void LoginPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.SignInWithEmail(Email(), Password(), std::move(callback));
}

void LoginPage::OnErrorOccurred(const std::string& errorMessage) {
    LoginPanelPage::OnErrorOccurred(LoginHelper::ReasonOfRefusal(errorMessage));
}
