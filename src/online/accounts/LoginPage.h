#pragma once

#include "online/accounts/LoginPanelPage.h"

// Signs in with an address and its password.
class LoginPage : public LoginPanelPage {
public:
    static void Describe(Description<LoginPage>& description);

protected:
    std::string Purpose() const override { return "sign in"; }
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
    void OnErrorOccurred(const std::string& errorMessage) override;
};
