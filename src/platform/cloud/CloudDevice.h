#pragma once

#include "platform/cloud/CloudServer.h"
#include "platform/scene/Event.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

// The player's documents on this device, and who the player is. The device answers at once; a server follows
// behind the game.
//
// Each document is kept twice: as it is here, and as the server last had it. Where another device has written
// meanwhile, only what changed here is applied to the newer documents. A write whose answer was lost may have
// arrived, so each is numbered inside the documents: otherwise its sums would be added twice. A guest has no
// account, and the documents stay here.
class CloudDevice {
public:
    // How changes of two devices meet: one number that both add to, what is true for good once it is true,
    // and one document that isn't mixed.
    struct Rules {
        std::string summedKey = {};
        long long start = 0; // of that number, which nobody has earned
        long long maximum = 0;
        std::vector<std::string> lastingKeys = {};
        std::string wholeDocument = {};
    };

    // Elsewhere; without an address the device has a server of its own.
    static void UseAddress(std::string address);
    static void UseServer(std::unique_ptr<CloudServer> server);
    static CloudServer& Server();
    static void UseRules(Rules rules);

    static bool HasUser();
    static bool IsGuest();
    static bool HasAccount(); // guests have none
    static const CloudUser& User();
    // Nobody may be signed in.
    static void BeginGuest();

    // An account with the guest's documents. Another one of somebody who is signed in begins without any.
    static Task<CloudOutcome> SignUp(std::string email, std::string password);
    // What a guest has earned goes along once, also what he has from another server.
    static Task<CloudOutcome> SignIn(std::string email, std::string password);
    // In the player's browser. Whoever has no account gets one, with the guest's documents.
    static Task<CloudOutcome> SignInWithGoogle();
    // Proves once more that it is the same player; another account's password doesn't.
    static Task<CloudOutcome> SignInAgain(std::string email, std::string password);
    static Task<CloudOutcome> SignInAgainWithGoogle();
    // What is unsent waits for the account's next login.
    static void SignOut();
    static Task<CloudOutcome> DeleteAccount();

    // Whoever came by Google goes on with it.
    static Task<CloudOutcome> AddPassword(std::string password);
    static Task<CloudOutcome> ChangeEmail(std::string email);
    static Task<CloudOutcome> ConfirmEmail();

    static Task<CloudAnswer<std::vector<CloudBackup>>> ListBackups();
    static Task<CloudOutcome> PutBackup(CloudBackup backup);
    static Task<CloudAnswer<CloudBackup>> FetchBackup(std::string name);
    static Task<CloudOutcome> DeleteBackup(std::string name);

    // Empty for a missing one.
    static CloudDocument Read(const std::string& collection);
    static void Write(const std::map<std::string, CloudDocument>& documents);
    static void Delete(const std::string& collection);

    // Sends what has changed. With a look for news also when nothing has.
    static Task<> Synchronize(bool looksForNews = false);
    // Whether the server answers. A new configuration comes along.
    static Task<bool> CheckServer();
    static std::map<std::string, std::string> Configuration();

    // Listeners write what they still hold: newer documents are about to come.
    static Event<>& OnRenewing();
    // Documents have changed by another device.
    static Event<>& OnRenewed();
    // SignUp, SignIn or DeleteAccount has changed who the player is. All is written.
    static Event<>& OnUserChanged();
    // The server has signed the player out. What is here of a deleted account is gone; a known one finds it
    // again at its next login; and whom the server never knew is a guest with everything, which the next
    // SignUp hands over.
    static Event<CloudOutcome::Account>& OnSessionEnded();

    // Forgets everything, as a new process would.
    static void Reset();
};
