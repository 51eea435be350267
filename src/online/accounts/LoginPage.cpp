#include "online/accounts/LoginPage.h"

#include "platform/scene/Description.h"

#include <utility>

static const ComponentClass<LoginPage> registration("LoginPage");

void LoginPage::Describe(Description<LoginPage>& description) {
    description.Inherits<LoginPanelPage>();
}

void LoginPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.SignInWithEmail(Email(), Password(), std::move(callback));
}

// A server doesn't say which of the two was wrong.
void LoginPage::OnErrorOccurred(const std::string& errorMessage) {
    LoginPanelPage::OnErrorOccurred(errorMessage == "An internal error has occurred."
                                        ? "Unable to login with the given credentials."
                                        : errorMessage);
}
