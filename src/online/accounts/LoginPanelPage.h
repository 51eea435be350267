#pragma once

#include "online/accounts/AuthManager.h"

#include <string>

class Button;
class CanvasGroup;
class InputField;
class Text;

// A form of the login panel. Each field is checked while the player types and says under it what is wrong;
// the one main button waits until all can be right.
//
// A page says what its button does. Fields that it lacks are left out of its file.
class LoginPanelPage : public Component {
public:
    static void Describe(Description<LoginPanelPage>& description);

    // Whenever it is shown: empty. A form that waits stays as it was sent.
    virtual void Setup();
    // For the answer to what was sent. Until then it is locked.
    bool IsWaiting() const { return isWaiting; }
    void OnDefaultButtonClick() { Begin(&LoginPanelPage::Send); }
    void OnGoogleButtonClick() { Begin(&LoginPanelPage::GoToBrowser); }

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;

    // What takes a connection: "sign in".
    virtual std::string Purpose() const = 0;
    virtual void Send(AuthManager& accounts, AuthManager::Callback callback) = 0;
    virtual void SendToGoogle(AuthManager& accounts, AuthManager::Callback callback);
    // The player is signed in, unless a page has something else to do.
    virtual void OnSuccess();
    virtual void OnErrorOccurred(const std::string& errorMessage);

    std::string Email() const;
    std::string Password() const;

    Ref<InputField> emailInputField;
    Ref<Text> errorText; // what the server says
    Ref<SceneObject> googleButton;

private:
    using Sender = void (LoginPanelPage::*)(AuthManager& accounts, AuthManager::Callback callback);

    void Begin(Sender send);
    void GoToBrowser(AuthManager& accounts, AuthManager::Callback callback);
    void OnConnectionChecked(bool isConnected, Sender send);
    void OnAnswer(const AuthManager::AuthActionResult& result);
    void SetWaiting(bool waits);

    void OnEmailInputFieldValueChanged();
    void OnPasswordInputFieldValueChanged();
    void OnReEnterPasswordInputFieldValueChanged();
    void OnFieldLeft();
    std::string ProblemOfPassword() const;
    void RefreshDefaultButton();

    Ref<InputField> passwordInputField;
    Ref<InputField> reEnterPasswordInputField; // only where the password is a new one
    Ref<Text> emailInputErrorText;
    Ref<Text> passwordInputErrorText;
    Ref<Text> reEnterPasswordErrorText;
    Ref<Button> defaultButton;
    Ref<CanvasGroup> form;
    Ref<SceneObject> localAccountsNote; // while accounts stay on this device
    Ref<SceneObject> forgotPasswordButton;
    bool isWaiting = false;
};
