#pragma once

#include "online/accounts/LoginPanel.h"
#include "platform/scene/Component.h"

#include <functional>
#include <string>
#include <vector>

class Button;
class InputField;
class ProfileChoices;
class Text;
class UserInfoWidget;

// The page of the personnel file on which players change what the file says, and their account. Every change
// is asked for once more; what touches the account itself needs a fresh login.
class AccountSettings : public Component {
public:
    enum class SettingsPage {
        Account = 0,
        Username = 1,
        ProfilePicture = 2,
        Affiliation = 3,
        EditEmail = 4,
        AnonAccount = 5
    };

    static void Describe(Description<AccountSettings>& description);

    // The first page, as it is for whoever is signed in.
    void SetupAccountSettings();
    // The player's records have changed. An edit that is open stays, with what is being typed.
    void Refresh();

protected:
    void OnCreated() override;
    void OnSwitchedOff() override;

private:
    void DisplaySettingsPage(SettingsPage page);
    void OnEditClick(SettingsPage page);
    void OnConfirmButtonClick();
    void OnCancelButtonClick();

    void OnEditEmailClick();
    void OnResetPasswordClick();
    void OnLoginClick();
    void OnLinkAccountClick();
    void OnDeletePersonalDataClick();
    void OnDeleteAccountClick();
    void OnSignoutButtonClick();

    void OnEmailInputFieldValueChanged(const std::string& text);
    void OnProfileNameInputFieldValueChanged(const std::string& text);
    void SetEmail();
    void SetUsername();
    void SetupProfilePictures();
    void SetProfilePicture();
    void SetupAffiliations();
    void SetAffiliation();
    void PromptDeletePersonalData();
    void PromptDeleteOrriskAccount();

    static void OpenLogin(LoginPanel::LoginPanelState page);
    void ReLogin(std::function<void()> onProved);

    Ref<UserInfoWidget> userInfoWidget;
    std::vector<Ref<SceneObject>> pages; // in the order of SettingsPage
    SettingsPage currentSettingsPage = SettingsPage::Account;
    Ref<Text> displayEmailAddress;
    Ref<SceneObject> editEmailButton;
    Ref<SceneObject> resetPasswordButton;
    Ref<SceneObject> linkAccountButton; // for whoever came by Google
    Ref<SceneObject> signoutButton;
    Ref<SceneObject> verifyEmailPage;
    Ref<InputField> emailInputField;
    Ref<Text> emailInputErrorText;
    Ref<Button> emailConfirmButton;
    Ref<InputField> profileNameInputField;
    Ref<Text> profileNameInputErrorText;
    Ref<Button> profileNameConfirmButton;
    Ref<ProfileChoices> profilePictures;
    Ref<ProfileChoices> affiliations;
};
