#pragma once

#include "online/accounts/LoginPanelPage.h"

// Has a link mailed by which a forgotten password is replaced.
class ResetPasswordPage : public LoginPanelPage {
public:
    static void Describe(Description<ResetPasswordPage>& description);

    void Setup() override;

protected:
    std::string Purpose() const override { return "reset your password"; }
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
    void OnSuccess() override;
    void OnErrorOccurred(const std::string& errorMessage) override;

private:
    Ref<SceneObject> notificationText;
};
