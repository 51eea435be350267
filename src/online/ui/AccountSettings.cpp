#include "online/ui/AccountSettings.h"

#include "core/settings/BuildConfiguration.h"
#include "online/accounts/AuthManager.h"
#include "online/accounts/LoginHelper.h"
#include "online/accounts/LoginPanel.h"
#include "online/cloud/CloudDocumentManager.h"
#include "online/cloud/CloudServicesManager.h"
#include "online/cloud/UserDataObject.h"
#include "online/services/UserAnalyticsData.h"
#include "online/ui/OverlayPanel.h"
#include "online/ui/ProfileChoices.h"
#include "online/ui/UserInfoWidget.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "ui/screens/QuietMoment.h"
#include "util/Managers.h"

static const ComponentClass<AccountSettings> registration;

namespace {

using Prompt = ConfirmationPanel::ConfirmationPanelData;
using Severity = ConfirmationPanel::SeverityType;
using LoginState = LoginPanel::LoginPanelState;

Ref<Prompt> MakePrompt(const std::string& title, const std::string& text, Severity severity) {
    Ref<Prompt> prompt = MakeShared<Prompt>();
    prompt->titleData = title;
    prompt->subtitleData = text;
    prompt->severityType = severity;
    return prompt;
}

void AskWithCancel(const Ref<Prompt>& prompt, const std::string& answer, std::function<void()> action) {
    prompt->buttonTextData_1 = "Cancel";
    prompt->buttonTextData_2 = answer;
    prompt->buttonAction_2 = std::move(action);
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void ConfirmChange(const std::string& question, std::function<void()> action) {
    AskWithCancel(MakePrompt("Confirm Change", question, Severity::Info), "Ok", std::move(action));
}

void TellOfNewAddress(const AuthManager::AuthActionResult& result) {
    const Ref<Prompt> prompt =
        result.success
            ? MakePrompt("Look in Your Mail",
                         "<br>A link was sent to the new address. The change takes effect when you "
                         "follow it.",
                         Severity::Info)
            : MakePrompt("Address not changed", "<br>" + result.errorMessage, Severity::Warning);
    prompt->buttonTextData_1 = "OK";
    Panels::Instance()->ConfirmationPanel()->Setup(prompt);
}

void SignOut() {
    Managers::Instance()->AuthManager()->SignOutUser();
    Panels::Instance()->OverlayPanel()->Hide();
    // Each account has saves of its own in the cloud.
    Managers::Instance()->CloudServicesManager()->RefreshSavePages();
}

} // namespace

void AccountSettings::Describe(Description<AccountSettings>& description) {
    using Self = AccountSettings;
    description
        .Fields<&Self::userInfoWidget, &Self::pages, &Self::displayEmailAddress, &Self::editEmailButton,
                &Self::resetPasswordButton, &Self::linkAccountButton, &Self::signoutButton,
                &Self::verifyEmailPage, &Self::emailInputField, &Self::emailInputErrorText,
                &Self::emailConfirmButton, &Self::profileNameInputField, &Self::profileNameInputErrorText,
                &Self::profileNameConfirmButton, &Self::profilePictures, &Self::affiliations>()
        .Operations<&Self::OnEditClick, &Self::OnConfirmButtonClick, &Self::OnCancelButtonClick,
                    &Self::OnEditEmailClick, &Self::OnResetPasswordClick, &Self::OnLoginClick,
                    &Self::OnLinkAccountClick, &Self::OnDeletePersonalDataClick, &Self::OnDeleteAccountClick,
                    &Self::OnSignoutButtonClick>();
}

void AccountSettings::OnCreated() {
    emailInputField->onValueChanged.Add(this, &AccountSettings::OnEmailInputFieldValueChanged);
    profileNameInputField->onValueChanged.Add(this, &AccountSettings::OnProfileNameInputFieldValueChanged);
    emailInputField->SetEnterButton(emailConfirmButton);
    profileNameInputField->SetEnterButton(profileNameConfirmButton);
    for (const Ref<ProfileChoices>& choices : {profilePictures, affiliations}) {
        choices->onConfirm.Add(this, &AccountSettings::OnConfirmButtonClick);
        choices->onCancel.Add(this, &AccountSettings::OnCancelButtonClick);
    }
}

// What was being edited is left. The widget may go first when the scene ends.
void AccountSettings::OnSwitchedOff() {
    currentSettingsPage = SettingsPage::Account;
    if (userInfoWidget)
        userInfoWidget->SetEditButtonsEnabled(false);
}

// --- its pages

void AccountSettings::SetupAccountSettings() {
    const bool canSendMail = AuthManager::CanSendMail();
    displayEmailAddress->SetText(AuthManager::GetUserEmailAddress());
    const bool isByGoogle = LoginHelper::GetLoginMethodUsed() == LoginHelper::LoginMethod::Google;
    editEmailButton->SetActive(canSendMail && !isByGoogle);
    resetPasswordButton->SetActive(canSendMail && !isByGoogle);
    linkAccountButton->SetActive(isByGoogle);
    signoutButton->SetActive(BuildConfiguration::FeatureFlags().SignOut);
    verifyEmailPage->SetActive(canSendMail && !AuthManager::IsCurrentUserEmailVerified());
    DisplaySettingsPage(UserDataObject::Profile().IsAnonymous() ? SettingsPage::AnonAccount
                                                                : SettingsPage::Account);
}

void AccountSettings::Refresh() {
    const bool isEditing =
        currentSettingsPage != SettingsPage::Account && currentSettingsPage != SettingsPage::AnonAccount;
    if (!isEditing || UserDataObject::Profile().IsAnonymous())
        SetupAccountSettings();
}

void AccountSettings::DisplaySettingsPage(SettingsPage page) {
    currentSettingsPage = page;
    userInfoWidget->SetEditButtonsEnabled(page == SettingsPage::Account); // one change at a time
    for (std::size_t i = 0; i < pages.size(); ++i)
        pages[i]->SetActive(i == static_cast<std::size_t>(page));
    for (const Ref<InputField>& field : {emailInputField, profileNameInputField})
        field->SetTextSilently("");
    for (const Ref<Text>& error : {emailInputErrorText, profileNameInputErrorText})
        error->SetText("");
    emailConfirmButton->SetInteractable(false);
    profileNameConfirmButton->SetInteractable(false);
    if (page == SettingsPage::ProfilePicture)
        SetupProfilePictures();
    else if (page == SettingsPage::Affiliation)
        SetupAffiliations();
}

void AccountSettings::OnEditClick(SettingsPage page) {
    DisplaySettingsPage(page);
    Panels::Instance()->OverlayPanel()->Focus()->OnPanelFocus(true);
    if (page == SettingsPage::Username)
        profileNameInputField->ActivateNextFrame();
    if (page == SettingsPage::EditEmail)
        emailInputField->ActivateNextFrame();
}

void AccountSettings::OnCancelButtonClick() {
    SetupAccountSettings();
    Panels::Instance()->OverlayPanel()->Focus()->OnPanelFocus(true);
}

void AccountSettings::OnConfirmButtonClick() {
    const Ref<AccountSettings> self = this;
    const auto change = [&](const std::string& question, void (AccountSettings::*action)()) {
        ConfirmChange(question, [self, action] {
            if (self)
                (self.Get()->*action)();
        });
    };
    switch (currentSettingsPage) {
    case SettingsPage::Username:
        change("Are you sure you want to change your profile name?", &AccountSettings::SetUsername);
        break;
    case SettingsPage::ProfilePicture:
        change("Are you sure you want to change the profile picture?", &AccountSettings::SetProfilePicture);
        break;
    case SettingsPage::Affiliation:
        change("Are you sure you want to change the affiliation?", &AccountSettings::SetAffiliation);
        break;
    case SettingsPage::EditEmail:
        change("Are you sure you want to change your email?", &AccountSettings::SetEmail);
        break;
    case SettingsPage::Account:
    case SettingsPage::AnonAccount:
        break;
    }
}

// --- name, picture, affiliation

void AccountSettings::OnProfileNameInputFieldValueChanged(const std::string& text) {
    std::string problem;
    profileNameConfirmButton->SetInteractable(!PublicUserData::IsUsernameInvalid(text, problem));
    profileNameInputErrorText->SetText(problem);
}

void AccountSettings::SetUsername() {
    const std::string name = profileNameInputField->GetText();
    std::string problem;
    if (PublicUserData::IsUsernameBanned(name, problem)) {
        profileNameInputErrorText->SetText(problem);
        return;
    }
    SetupAccountSettings();
    UserDataObject::Account().SetIsInitialUsernameSet(true);
    UserDataObject::PublicUser().SetUsername(name);
}

void AccountSettings::SetupProfilePictures() {
    const Ref<ProfileImagesData>& catalogue = Managers::Instance()->CloudDocumentManager()->ProfileImages();
    std::vector<ProfileChoices::Choice> choices;
    for (const auto& entry : catalogue->ProfileImagesConfigs)
        choices.push_back(
            {.id = entry.id,
             .title = entry.title,
             .subtitle = entry.subtitle,
             .isUnlocked = entry.isDefault || UserDataObject::Profile().IsProfileImageUnlocked(entry.id),
             .load = [catalogue, entry](const auto& onLoad) { catalogue->LoadProfileImage(entry, onLoad); }});
    profilePictures->Setup(choices, UserDataObject::PublicUser().ProfilePictureId());
}

void AccountSettings::SetProfilePicture() {
    const std::string chosen = profilePictures->SelectedId();
    SetupAccountSettings();
    UserDataObject::PublicUser().SetProfilePictureId(chosen);
}

void AccountSettings::SetupAffiliations() {
    const Ref<AffiliationsData>& catalogue = Managers::Instance()->CloudDocumentManager()->Affiliations();
    std::vector<ProfileChoices::Choice> choices;
    for (const auto& entry : catalogue->AffiliationConfigs)
        choices.push_back(
            {.id = entry.id,
             .title = entry.title,
             .isUnlocked = entry.isDefault || UserDataObject::Profile().IsAffiliationUnlocked(entry.id),
             .load = [catalogue, entry](const auto& onLoad) {
                 catalogue->LoadAffiliationImage(entry, onLoad);
             }});
    affiliations->Setup(choices, UserDataObject::PublicUser().AffiliationId());
}

void AccountSettings::SetAffiliation() {
    const std::string chosen = affiliations->SelectedId();
    SetupAccountSettings();
    UserDataObject::PublicUser().SetAffiliationId(chosen);
}

// --- the account

void AccountSettings::OpenLogin(LoginState page) {
    const Ref<Panels> panels = Panels::Instance();
    panels->OverlayPanel()->Hide();
    panels->LoginPanel()->Open(page);
}

void AccountSettings::OnLoginClick() {
    OpenLogin(LoginState::Login);
}
void AccountSettings::OnLinkAccountClick() {
    if (UserDataObject::Profile().IsAnonymous())
        OpenLogin(LoginState::LinkAccount);
    else
        ReLogin([] { OpenLogin(LoginState::LinkAccount); });
}
void AccountSettings::OnResetPasswordClick() {
    OpenLogin(LoginState::ResetPassword);
}

// Comes back to the file with either answer.
void AccountSettings::ReLogin(std::function<void()> onProved) {
    const Ref<AccountSettings> self = this;
    OpenLogin(LoginState::ReLogin);
    Panels::Instance()->LoginPanel()->GoToReLoginPage([self, onProved = std::move(onProved)](bool isProved) {
        if (!self)
            return;
        Panels::Instance()->OverlayPanel()->Show();
        if (isProved)
            onProved();
    });
}

void AccountSettings::OnEditEmailClick() {
    ReLogin([this] { OnEditClick(SettingsPage::EditEmail); });
}

void AccountSettings::OnEmailInputFieldValueChanged(const std::string& text) {
    const std::string problem = LoginHelper::ProblemOfEmail(text);
    emailConfirmButton->SetInteractable(problem.empty());
    emailInputErrorText->SetText(problem);
}

void AccountSettings::SetEmail() {
    const auto onAnswer = [page = Ref<Component>(this)](const AuthManager::AuthActionResult& result) {
        QuietMoment::AwaitUnlessOpen(page, [result] { TellOfNewAddress(result); });
    };
    Managers::Instance()->AuthManager()->UpdateEmailAddress(emailInputField->GetText(), onAnswer);
    SetupAccountSettings();
}

void AccountSettings::OnDeletePersonalDataClick() {
    if (UserDataObject::Profile().IsAnonymous())
        PromptDeletePersonalData();
    else
        ReLogin([this] { PromptDeletePersonalData(); });
}

void AccountSettings::PromptDeletePersonalData() {
    AskWithCancel(
        MakePrompt("Delete Personal Data",
                   "<br>Your rank, orders and entries go, and so does what was counted of your play."
                   "<br><br>Your name, your saves and what you have unlocked for your profile stay.",
                   Severity::Warning),
        "Delete", [] {
            UserDataObject::DeletePersonalData();
            UserAnalyticsData::ResetUserAnalytics();
        });
}

void AccountSettings::OnDeleteAccountClick() {
    ReLogin([this] { PromptDeleteOrriskAccount(); });
}

// The page follows once the account is gone: a server may refuse.
void AccountSettings::PromptDeleteOrriskAccount() {
    AskWithCancel(
        MakePrompt("Delete Orrisk Games Account",
                   "<br>Your account goes for good, with its name, rank, orders and the copies of your "
                   "saves in the cloud.<br><br>The saves on this device stay.",
                   Severity::Warning),
        "Delete Account", [] { Managers::Instance()->AuthManager()->DeleteUser(); });
}

void AccountSettings::OnSignoutButtonClick() {
    AskWithCancel(MakePrompt("Log out of Orrisk Games Account",
                             "<br>Are you sure you want to log out of your Orrisk Games account?<br><br>",
                             Severity::Warning),
                  "Log Out", &SignOut);
}
