#pragma once

#include "platform/cloud/CloudServer.h"
#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

#include <functional>
#include <string>

// Signs the player in: as a guest by itself, with an account by address and password, or by a Google account
// where the server knows those.
//
// A scene never waits for it. What the player asks for ends with a callback, which tells whether it worked
// and else why, in words for the player.
class AuthManager : public Component {
public:
    struct AuthActionResult {
        bool success = false;
        std::string errorMessage = {};
    };
    using Callback = std::function<void(const AuthActionResult&)>;

    static void Describe(Description<AuthManager>& description);

    // Guests count.
    static bool IsSignedIn();
    // The profile's card then shows whether the player is offline.
    void CheckServer();
    static bool IsLoginFeatureWorking() { return true; }

    // Once a scene; true when somebody is signed in.
    bool Initialize();

    void SignInAnonymously(const Callback& callback = {});
    void SignInWithEmail(std::string email, std::string password, Callback callback = {});
    // A guest's progress becomes the account's.
    void SignUpNewUser(std::string email, std::string password, Callback callback = {});
    // Whoever came by Google gets a password besides, with the address that his account has.
    void LinkAccountWithEmail(std::string email, std::string password, Callback callback = {});
    static bool CanSignInWithGoogle();
    // In the browser, while the game waits. A guest's progress goes along.
    void SignInWithGoogle(Callback callback = {});
    // This build has no client for it.
    void SignInWithApple(const Callback& callback);

    // Before the address or the account itself can be changed.
    void ReAuthenticateUserWithEmail(std::string email, std::string password, Callback callback = {});
    void ReAuthenticateWithGoogle(Callback callback = {});
    void UpdateEmailAddress(std::string newEmailAddress, Callback callback = {});
    void SendVerificationEmail(Callback callback = {});
    void SendPasswordResetMail(std::string emailAddress, Callback callback = {});
    static bool CanSendMail();

    // With all that the account has. The player is told how it ended.
    void DeleteUser();
    void SignOutUser();

    static std::string GetUserEmailAddress(); // empty for guests
    static bool IsCurrentUserEmailVerified();

protected:
    void OnCreated() override;

private:
    void AuthStateChanged();
    void SignInSuccessful();
    void NotSignedIn();
    void OnUserChanged();
    void OnSessionEnded(CloudOutcome::Account account);
};
