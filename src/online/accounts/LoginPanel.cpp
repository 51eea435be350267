#include "online/accounts/LoginPanel.h"

#include "core/settings/LocalPlayerSettings.h"
#include "online/accounts/AuthManager.h"
#include "online/accounts/LoginHelper.h"
#include "online/accounts/LoginPanelPage.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/screens/QuietMoment.h"
#include "util/Managers.h"

#include <algorithm>
#include <utility>

static const ComponentClass<LoginPanel> registration;
static const PanelClass<LoginPanel> slot;

namespace {

constexpr const char* verifyAskedKey = "VerifyEmailPopupAsked";

constexpr const char* pageTitles[] = {"Orrisk Account Login", "Create Orrisk Account", "Reset Password",
                                      "Action Requires Re-Login", "Link Account with Email"};

bool IsVerificationMissing() {
    return AuthManager::CanSendMail() && !AuthManager::IsCurrentUserEmailVerified() &&
           LoginHelper::GetLoginMethodUsed() == LoginHelper::LoginMethod::Email &&
           !LocalPlayerSettings::HasKey(verifyAskedKey);
}

void ShowVerificationMail(const AuthManager::AuthActionResult& result) {
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->titleData = result.success ? "Verification Email Sent" : "Error";
    prompt->subtitleData =
        result.success
            ? "<br>A verification link has been sent to your email address. <br>Please click on the link in "
              "the email to verify and continue your registration process."
            : "<br>" + result.errorMessage;
    prompt->severityType =
        result.success ? ConfirmationPanel::SeverityType::Info : ConfirmationPanel::SeverityType::Warning;
    prompt->buttonTextData_1 = "OK";
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void TellOfVerificationMail(const AuthManager::AuthActionResult& result) {
    QuietMoment::Await(Panels::Instance(), [result] { ShowVerificationMail(result); });
}

void AskForVerification() {
    if (!IsVerificationMissing())
        return;
    LocalPlayerSettings::SetInt(verifyAskedKey, 1);
    LocalPlayerSettings::Save();
    const auto prompt = MakeShared<ConfirmationPanel::ConfirmationPanelData>();
    prompt->titleData = "Verify Email Address";
    prompt->subtitleData = "<br>Would you like to verify your email address to help secure your account?";
    prompt->severityType = ConfirmationPanel::SeverityType::Info;
    prompt->buttonTextData_1 = "Verify Email";
    prompt->buttonAction_1 = [] {
        Managers::Instance()->AuthManager()->SendVerificationEmail(&TellOfVerificationMail);
    };
    prompt->buttonTextData_2 = "No";
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

} // namespace

void LoginPanel::Describe(Description<LoginPanel>& description) {
    using Self = LoginPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::pageTitle, &Self::pages>()
        .Operations<&Self::OnGoToLoginPageButtonClick, &Self::OnCreateAccountButtonClick,
                    &Self::OnForgotPasswordButtonClick>();
}

void LoginPanel::OnCreated() {
    CenterPanel::OnCreated();
    buttons.Hear(buttons.UI().EscapeMenu(), this, &LoginPanel::Hide);
    UserDataObject::Profile().OnSetup.Add(this, &LoginPanel::Initialize);
}

// After every sign-in.
void LoginPanel::Initialize() {
    const LoginHelper::LoginMethod method = LoginHelper::GetLoginMethodUsed();
    if (method == LoginHelper::LoginMethod::Anonymous)
        currentState = LoginPanelState::Login;
    Console::Information("Previously logged in with: " + LoginHelper::NameOf(method));
    if (IsVerificationMissing())
        QuietMoment::Await(this, &AskForVerification);
}

void LoginPanel::Show() {
    if (IsShowing())
        return;
    CenterPanel::Show();
    SetupPage(currentState);
}

void LoginPanel::Hide() {
    if (!IsShowing())
        return;
    CenterPanel::Hide();
    Panels::Instance()->FocusNextFrame();
    FinishReLogin(false);
}

void LoginPanel::SetupPage(LoginPanelState state) {
    auto chosen = static_cast<std::size_t>(state);
    const auto waiting = std::ranges::find_if(pages, [](const auto& page) { return page->IsWaiting(); });
    if (waiting != pages.end())
        chosen = waiting - pages.begin();
    currentState = static_cast<LoginPanelState>(chosen);
    pageTitle->SetText(pageTitles[chosen]);
    for (const Ref<LoginPanelPage>& page : pages)
        page->Object().SetActive(false);
    pages[chosen]->Object().SetActive(true);
    Focus()->OnPanelFocus(true);
}

void LoginPanel::Open(LoginPanelState page) {
    SetupPage(page);
    Show();
}

// --- signing in again

void LoginPanel::GoToReLoginPage(ReAuthenticationCallback callback) {
    reAuthenticationCallback = std::move(callback);
    SetupPage(LoginPanelState::ReLogin);
}

void LoginPanel::OnGoToLoginPageButtonClick() {
    SetupPage(reAuthenticationCallback ? LoginPanelState::ReLogin : LoginPanelState::Login);
}

// The callback is taken out first: hiding the panel, or what the callback opens, would answer a second time.
void LoginPanel::FinishReLogin(bool isProved) {
    const ReAuthenticationCallback callback = std::exchange(reAuthenticationCallback, {});
    Hide();
    if (callback)
        callback(isProved);
}
