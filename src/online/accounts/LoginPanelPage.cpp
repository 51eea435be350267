#include "online/accounts/LoginPanelPage.h"

#include "core/GameManager.h"
#include "online/accounts/LoginHelper.h"
#include "online/accounts/LoginPanel.h"
#include "online/ui/ProfileHUDPanel.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/screens/QuietMoment.h"
#include "util/Managers.h"

// Tells whoever has left the form. Where another try has succeeded meanwhile, there is nothing to tell.
static std::function<void(const std::string&)> LateRefusal(const std::string& purpose) {
    return [title = "Unable to " + purpose, asker = CloudDevice::User().id](const std::string& reason) {
        QuietMoment::Await(Panels::Instance(), [title, asker, reason] {
            if (CloudDevice::User().id == asker)
                PlayerPrompt::Warn(title, "<br>" + LoginHelper::ReasonOfRefusal(reason));
        });
    };
}

void LoginPanelPage::Describe(Description<LoginPanelPage>& description) {
    using Self = LoginPanelPage;
    description
        .Fields<&Self::emailInputField, &Self::passwordInputField, &Self::reEnterPasswordInputField,
                &Self::emailInputErrorText, &Self::passwordInputErrorText, &Self::reEnterPasswordErrorText,
                &Self::errorText, &Self::defaultButton, &Self::form, &Self::localAccountsNote,
                &Self::forgotPasswordButton, &Self::googleButton>()
        .Operations<&Self::OnDefaultButtonClick, &Self::OnGoogleButtonClick>();
}

void LoginPanelPage::OnCreated() {
    emailInputField->onValueChanged.Add(this, &LoginPanelPage::OnEmailInputFieldValueChanged);
    if (passwordInputField)
        passwordInputField->onValueChanged.Add(this, &LoginPanelPage::OnPasswordInputFieldValueChanged);
    if (reEnterPasswordInputField)
        reEnterPasswordInputField->onValueChanged.Add(
            this, &LoginPanelPage::OnReEnterPasswordInputFieldValueChanged);
    for (const Ref<InputField>& field : {emailInputField, passwordInputField, reEnterPasswordInputField})
        if (field)
            field->onEndEdit.Add(this, &LoginPanelPage::OnFieldLeft);
}

void LoginPanelPage::OnSwitchedOn() {
    if (!isWaiting)
        Setup();
}

void LoginPanelPage::Setup() {
    for (const Ref<InputField>& field : {emailInputField, passwordInputField, reEnterPasswordInputField})
        if (field)
            field->SetTextSilently("");
    for (const Ref<Text>& error :
         {emailInputErrorText, passwordInputErrorText, reEnterPasswordErrorText, errorText})
        if (error)
            error->SetText("");
    defaultButton->SetInteractable(false);
    if (localAccountsNote)
        localAccountsNote->SetActive(!CloudDevice::Server().IsRemote());
    if (forgotPasswordButton)
        forgotPasswordButton->SetActive(AuthManager::CanSendMail());
    if (googleButton)
        googleButton->SetActive(AuthManager::CanSignInWithGoogle());
}

// --- what is typed

std::string LoginPanelPage::Email() const {
    return emailInputField->GetText();
}

std::string LoginPanelPage::Password() const {
    return passwordInputField ? passwordInputField->GetText() : "";
}

std::string LoginPanelPage::ProblemOfPassword() const {
    if (Password().empty())
        return "Password is required.";
    if (LoginHelper::IsPasswordInputValid(Password()))
        return "";
    return reEnterPasswordInputField ? "Password must be at least 6 characters long."
                                     : "Enter a valid password.";
}

void LoginPanelPage::OnEmailInputFieldValueChanged() {
    emailInputErrorText->SetText(LoginHelper::ProblemOfEmail(Email()));
    RefreshDefaultButton();
}

void LoginPanelPage::OnPasswordInputFieldValueChanged() {
    passwordInputErrorText->SetText(ProblemOfPassword());
    if (reEnterPasswordInputField)
        OnReEnterPasswordInputFieldValueChanged();
    RefreshDefaultButton();
}

void LoginPanelPage::OnReEnterPasswordInputFieldValueChanged() {
    const std::string& again = reEnterPasswordInputField->GetText();
    reEnterPasswordErrorText->SetText(again.empty() || again == Password() ? ""
                                                                           : "The two are not the same.");
    RefreshDefaultButton();
}

void LoginPanelPage::RefreshDefaultButton() {
    const bool isPasswordRight = !passwordInputField || ProblemOfPassword().empty();
    const bool isRepeated = !reEnterPasswordInputField || reEnterPasswordInputField->GetText() == Password();
    defaultButton->SetInteractable(LoginHelper::IsEmailInputValid(Email()) && isPasswordRight && isRepeated);
}

// With Enter, or with the last key of the keyboard on the screen. The next press sends the form.
void LoginPanelPage::OnFieldLeft() {
    for (const Ref<InputField>& field : {emailInputField, passwordInputField, reEnterPasswordInputField})
        if (field && field->IsSelected() && defaultButton->CanInteract())
            defaultButton->Select();
}

// --- what is sent

void LoginPanelPage::SetWaiting(bool waits) {
    isWaiting = waits;
    form->SetInteractable(!waits);
}

void LoginPanelPage::SendToGoogle(AuthManager& accounts, AuthManager::Callback callback) {
    accounts.SignInWithGoogle(std::move(callback));
}

// Not over whatever the player has gone on to.
void LoginPanelPage::GoToBrowser(AuthManager& accounts, AuthManager::Callback callback) {
    if (IsOpen(Object()))
        SendToGoogle(accounts, std::move(callback));
    else
        SetWaiting(false);
}

void LoginPanelPage::Begin(Sender send) {
    SetWaiting(true);
    const Ref<LoginPanelPage> self = this;
    const auto tellLate = LateRefusal(Purpose());
    GameManager::Instance()->CheckInternetConnection([self, tellLate, send](bool isConnected) {
        if (self)
            self->OnConnectionChecked(isConnected, send);
        else
            tellLate("You had gone on before the server answered. Please try again.");
    });
}

void LoginPanelPage::OnConnectionChecked(bool isConnected, Sender send) {
    if (!isConnected) {
        SetWaiting(false);
        QuietMoment::AwaitUnlessOpen(this, [purpose = Purpose()] {
            PlayerPrompt::Warn("No Internet Connection",
                               "<br>You must be connected to the internet to " + purpose + ".");
        });
        return;
    }
    const Ref<LoginPanelPage> self = this;
    const auto tellLate = LateRefusal(Purpose());
    const auto onAnswer = [self, tellLate](const AuthManager::AuthActionResult& result) {
        if (!result.success && !(self && IsOpen(self->Object())))
            tellLate(result.errorMessage);
        if (self)
            self->OnAnswer(result);
    };
    (this->*send)(*Managers::Instance()->AuthManager(), onAnswer);
}

void LoginPanelPage::OnAnswer(const AuthManager::AuthActionResult& result) {
    SetWaiting(false);
    if (result.success)
        OnSuccess();
    else
        OnErrorOccurred(result.errorMessage);
    Panels::Instance()->LoginPanel()->Focus()->OnPanelFocus(true); // the form had lost it
}

void LoginPanelPage::OnSuccess() {
    const Ref<Panels> panels = Panels::Instance();
    if (const Ref<ProfileHUDPanel> card = panels->ProfileHUDPanel())
        card->ShowNotification(ProfileHUDPanel::NotificationType::LoggedIn, "Logged In");
    panels->LoginPanel()->Hide();
}

void LoginPanelPage::OnErrorOccurred(const std::string& errorMessage) {
    errorText->SetText(errorMessage);
}
