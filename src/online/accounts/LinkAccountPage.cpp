#include "online/accounts/LinkAccountPage.h"

#include "platform/scene/Description.h"
#include "platform/ui/InputField.h"

#include <utility>

static const ComponentClass<LinkAccountPage> registration;

void LinkAccountPage::Describe(Description<LinkAccountPage>& description) {
    description.Inherits<LoginPanelPage>();
}

void LinkAccountPage::Setup() {
    LoginPanelPage::Setup();
    const std::string known = AuthManager::GetUserEmailAddress();
    emailInputField->SetTextSilently(known);
    emailInputField->SetInteractable(known.empty());
}

void LinkAccountPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.LinkAccountWithEmail(Email(), Password(), std::move(callback));
}
