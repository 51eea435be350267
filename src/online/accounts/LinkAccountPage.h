#pragma once

#include "online/accounts/LoginPanelPage.h"

// Makes a guest's progress an account's, or gives a password to whoever came by Google.
class LinkAccountPage : public LoginPanelPage {
public:
    static void Describe(Description<LinkAccountPage>& description);

    void Setup() override;

protected:
    std::string Purpose() const override { return "link an account"; }
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
};
