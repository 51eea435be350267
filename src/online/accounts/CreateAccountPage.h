#pragma once

#include "online/accounts/LoginPanelPage.h"

class Toggle;

// Makes an account, and asks whether news may come by mail.
class CreateAccountPage : public LoginPanelPage {
public:
    static void Describe(Description<CreateAccountPage>& description);

    void Setup() override;

protected:
    std::string Purpose() const override { return "create an account"; }
    void Send(AuthManager& accounts, AuthManager::Callback callback) override;
    void OnSuccess() override;

private:
    Ref<Toggle> newsCheckbox; // only there with a mailing list
};
