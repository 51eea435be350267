#pragma once

#include "online/accounts/LoginPage.h"

// Who changes the account itself proves once more to be its owner.
class ReLoginPage : public LoginPage {
public:
    static void Describe(Description<ReLoginPage>& description);

    void Setup() override;

protected:
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
    void SendToGoogle(AuthManager& accounts, AuthManager::Callback callback) override;
    void OnSuccess() override;

private:
    Ref<Text> reLoginText;
    std::vector<Ref<SceneObject>> passwordControls; // of no use to whoever came by Google
};
