#pragma once

#include "online/accounts/LoginPanelPage.h"

// Makes a guest's progress an account's.
class LinkAccountPage : public LoginPanelPage {
public:
    static void Describe(Description<LinkAccountPage>& description);

protected:
    std::string Purpose() const override { return "link an account"; }
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
};
