#pragma once

#include "platform/device/Files.h"
#include "platform/scene/Task.h"

#include <nlohmann/json.hpp>

#include <map>
#include <string>
#include <vector>

// JSON whose keys keep their order.
using CloudDocument = nlohmann::ordered_json;
// Also where a text in it is no valid UTF-8, which is repaired.
std::string TextOf(const CloudDocument& document);
// Throws std::runtime_error where these aren't a player's documents by collection.
void CheckDocuments(const CloudDocument& documents);
CloudDocument ParseDocuments(const std::string& text);

// How a request has ended. One that got no answer may have happened all the same: it never means that
// something is missing, empty or new.
struct CloudOutcome {
    enum class Kind { Done, Refused, Unreachable, NotKept };

    // Why a server refuses.
    enum Code {
        TooManyRequests = 100,
        WrongCredentials = 101,
        SessionTooOld = 119,
        MalformedAddress = 125,
        WrongValue = 142,
        AddressTaken = 203,
        SessionEnded = 209,
        NotLatestRevision = 409
    };

    static CloudOutcome Refuse(int code);
    static CloudOutcome NoAnswer();
    // This device can't read or write what belongs to it: no other machine is at fault.
    static CloudOutcome NotKept(FileProblem problem);

    // What the server has of an account whose session has ended.
    enum class Account { Known, Unknown, Deleted };

    bool IsDone() const { return kind == Kind::Done; }
    bool IsRefused(Code why) const { return kind == Kind::Refused && code == why; }
    bool IsUnreachable() const { return kind == Kind::Unreachable || kind == Kind::NotKept; }

    Kind kind = Kind::Done;
    int code = 0;
    std::string text = {}; // for the player
    Account account = Account::Known;
};

template <typename T>
struct CloudAnswer : CloudOutcome {
    T value = {};
};

struct CloudUser {
    std::string id;
    std::string email; // empty for a guest
    bool isEmailVerified = false;
    bool hasPassword = false; // else he comes by Google
};

// A player's account as a server has it.
struct CloudAccount {
    std::string session;
    CloudUser user;
    CloudDocument documents = CloudDocument::object();
    int revision = 0;
};

// A save that an account keeps.
struct CloudBackup {
    std::string name; // "Save_0.gz" to "Save_4.gz"
    std::string version;
    std::string originalFileName;
    long long updated = 0; // Unix seconds
    std::string data;      // not in lists
};

// Keeps accounts, documents and backups of players. It names no account: each request finds the player by the
// session, and nobody gets what is another's.
//
// The two kinds of server differ only in how they answer a named request, so both are held to one table.
class CloudServer {
public:
    virtual ~CloudServer() = default;

    Task<CloudAnswer<CloudAccount>> SignUp(std::string email, std::string password, CloudDocument documents);
    Task<CloudAnswer<CloudAccount>> SignIn(std::string email, std::string password);
    // Where the player's browser has to go, as "address", so that it comes back to that port with this
    // "state". The whole answer, with what the browser brought as "answer", then signs him in. An account is
    // made only from documents.
    Task<CloudAnswer<CloudDocument>> AskGoogle(int port);
    Task<CloudAnswer<CloudAccount>> SignInWithGoogle(CloudDocument login);
    Task<CloudAnswer<CloudAccount>> SignInWithGoogle(CloudDocument login, CloudDocument documents);
    Task<CloudOutcome> SignOut(std::string session);
    Task<CloudAnswer<CloudAccount>> Read(std::string session);
    // Replaces all documents or none, and gives the next revision. Refused for any but the latest.
    Task<CloudAnswer<int>> Write(std::string session, CloudDocument documents, int revision);
    Task<CloudOutcome> DeleteAccount(std::string session);

    // So that a Google account isn't needed any more.
    Task<CloudOutcome> AddPassword(std::string session, std::string password);
    Task<CloudOutcome> ChangeEmail(std::string session, std::string email);
    Task<CloudOutcome> ConfirmEmail(std::string session);
    Task<CloudOutcome> ResetPassword(std::string email);

    Task<CloudAnswer<std::vector<CloudBackup>>> ListBackups(std::string session);
    Task<CloudOutcome> PutBackup(std::string session, CloudBackup backup);
    Task<CloudAnswer<CloudBackup>> FetchBackup(std::string session, std::string name);
    Task<CloudOutcome> DeleteBackup(std::string session, std::string name);

    // The texts that whoever runs the server has put there, by key.
    Task<CloudAnswer<std::map<std::string, std::string>>> Configuration();

    virtual bool SendsMail() const = 0;
    // Whether it is another machine, which may be out of reach.
    virtual bool IsRemote() const = 0;

protected:
    // In a later frame. The values are texts and numbers.
    virtual Task<CloudAnswer<CloudDocument>> Ask(std::string request, CloudDocument values) = 0;

private:
    template <typename T>
    Task<CloudAnswer<T>> Ask(std::string request, CloudDocument values, T (*read)(const CloudDocument&));
    Task<CloudOutcome> Tell(std::string request, CloudDocument values);
};
