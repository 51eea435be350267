#include "online/accounts/ReLoginPage.h"

#include "online/accounts/LoginHelper.h"
#include "online/accounts/LoginPanel.h"
#include "platform/scene/Description.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"

#include <utility>

static const ComponentClass<ReLoginPage> registration;

void ReLoginPage::Describe(Description<ReLoginPage>& description) {
    description.Inherits<LoginPage>().Fields<&ReLoginPage::reLoginText, &ReLoginPage::passwordControls>();
}

void ReLoginPage::Setup() {
    LoginPage::Setup();
    emailInputField->SetTextSilently(AuthManager::GetUserEmailAddress());
    const LoginHelper::LoginMethod method = LoginHelper::GetLoginMethodUsed();
    reLoginText->SetText("You have previously signed in with " + LoginHelper::NameOf(method) + ".");
    const bool isByGoogle = method == LoginHelper::LoginMethod::Google && AuthManager::CanSignInWithGoogle();
    googleButton->SetActive(isByGoogle);
    for (const Ref<SceneObject>& control : passwordControls)
        control->SetActive(!isByGoogle);
}

void ReLoginPage::Send(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.ReAuthenticateUserWithEmail(Email(), Password(), std::move(callback));
}

void ReLoginPage::SendToGoogle(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.ReAuthenticateWithGoogle(std::move(callback));
}

void ReLoginPage::OnSuccess() {
    Panels::Instance()->LoginPanel()->FinishReLogin(true);
}
