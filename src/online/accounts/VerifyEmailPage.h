#pragma once

#include "online/accounts/AuthManager.h"
#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <string>

class Button;
class Text;

// Stands on the profile's account page while the player's address isn't confirmed.
class VerifyEmailPage : public Component {
public:
    static void Describe(Description<VerifyEmailPage>& description);

    // How long the player has to wait for another mail, in words.
    static std::string DurationText(int seconds);

protected:
    void OnSwitchedOn() override;

private:
    void OnDefaultButtonClick();
    void OnResendEmailButtonClick();
    void ShowAnswer(const AuthManager::AuthActionResult& result);
    Sequence CoolDown();

    Ref<Button> resendEmailButton;
    Ref<Text> errorText;
    int resendEmailCooldownTimeSeconds = 60;
};
