#pragma once

#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/PanelButtons.h"

#include <functional>
#include <string>
#include <vector>

class LoginPanelPage;
class Text;

// Where players sign in, make an account or prove once more who they are: one form at a time.
class LoginPanel : public CenterPanel, public IPopupPanel {
public:
    enum class LoginPanelState {
        Login = 0,
        CreateAccount = 1,
        ResetPassword = 2,
        ReLogin = 3,
        LinkAccount = 4
    };
    using ReAuthenticationCallback = std::function<void(bool isProved)>;

    static void Describe(Description<LoginPanel>& description);

    // On the page that was asked for last.
    void Show() override;
    void Hide() override;
    int FocusPriority() const override { return 15; }

    // One request at a time: until its answer, the panel stays on the page that sent it.
    void SetupPage(LoginPanelState state);
    void Open(LoginPanelState page);
    // The callback hears once whether the player has signed in again. Closing the panel means no.
    void GoToReLoginPage(ReAuthenticationCallback callback);
    void FinishReLogin(bool isProved);

    void OnGoToLoginPageButtonClick();
    void OnCreateAccountButtonClick() { SetupPage(LoginPanelState::CreateAccount); }
    void OnForgotPasswordButtonClick() { SetupPage(LoginPanelState::ResetPassword); }

protected:
    void OnCreated() override;

private:
    void Initialize();

    PanelButtons buttons;
    Ref<Text> pageTitle;
    std::vector<Ref<LoginPanelPage>> pages; // in the order of LoginPanelState
    LoginPanelState currentState = LoginPanelState::Login;
    ReAuthenticationCallback reAuthenticationCallback; // while the player is asked to sign in again
};
