#include "platform/cloud/CloudDevice.h"

#include "platform/cloud/Base64.h"
#include "platform/cloud/BrowserLogin.h"
#include "platform/cloud/CloudChanges.h"
#include "platform/cloud/EmbeddedCloudServer.h"
#include "platform/cloud/PlayerDocuments.h"
#include "platform/cloud/RemoteCloudServer.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/device/JsonReader.h"
#include "platform/device/KeptFile.h"
#include "platform/scene/Console.h"

#include <sodium.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <utility>
#include <vector>

namespace {

constexpr int mostRefusals = 5; // then a write waits for the next change

// What fails on the screen keeps no document from its server.
constexpr const char* listener = "a listener of the player's documents";

struct State {
    std::string session;
    CloudUser user;
    CloudDocument configuration = CloudDocument::object();
    std::map<std::string, PlayerDocuments> records; // by the player's id
};

State state;
KeptFile file;
bool isRead = false;
std::unique_ptr<CloudServer> server;
std::string address;
CloudDevice::Rules rules;
bool isSynchronizing = false;
bool isAskedAgain = false;

std::string NewKey() {
    if (sodium_init() < 0)
        throw std::runtime_error("The system gives no secure random numbers");
    std::array<unsigned char, 15> bytes;
    randombytes_buf(bytes.data(), bytes.size());
    return Base64::Encode({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

// --- the file

std::string Folder() {
    return Device::DataFolder() + "/Cloud";
}

std::string Path() {
    return Folder() + "/device.json";
}

FileResult Save() {
    CloudDocument records = CloudDocument::object();
    for (const auto& [id, record] : state.records)
        records[id] = record.ToJson();
    const CloudDocument json = {{"session", state.session},
                                {"id", state.user.id},
                                {"email", state.user.email},
                                {"isEmailVerified", state.user.isEmailVerified},
                                {"hasPassword", state.user.hasPassword},
                                {"configuration", state.configuration},
                                {"records", records}};
    // Only its owner may look into the folder: the session opens the account.
    std::error_code problem;
    std::filesystem::create_directories(Folder(), problem);
    std::filesystem::permissions(Folder(), std::filesystem::perms::owner_all, problem);
    const FileResult result = file.Replace(Path(), TextOf(json));
    if (!result)
        Console::Error("The player's profile can't be written: " + result.text);
    return result;
}

State Parse(const std::string& text) {
    const auto json = JsonReader::Read<CloudDocument>(text);
    State read{.session = json.at("session"),
               .user = {json.at("id"), json.at("email"), json.at("isEmailVerified"),
                        json.value("hasPassword", true)},
               .configuration = json.at("configuration").get<std::map<std::string, std::string>>(),
               .records = {}};
    for (const auto& [id, record] : json.at("records").items())
        read.records[id] = PlayerDocuments::FromJson(record);
    if (read.user.id.empty() ? !read.session.empty() : !read.records.contains(read.user.id))
        throw std::runtime_error("the player has no documents");
    return read;
}

void ReadOnce() {
    if (std::exchange(isRead, true))
        return;
    Files::DeleteLeftovers(Folder()); // they may open an account that the player has left
    const std::string problem = file.Read(Path(), [](const std::string& text) { state = Parse(text); });
    if (!problem.empty())
        Console::Error("The player's profile can't be used: " + problem);
}

PlayerDocuments& Current() {
    return state.records[state.user.id];
}

// What earlier versions of the game left uncounted is the same on all devices of the account.
void CountEarlier() {
    if (!state.user.id.empty())
        CloudChanges::Count(Current().documents, state.user.id, rules);
}

// --- the server's documents

void Adopt(PlayerDocuments& record, CloudAccount account) {
    if (!record.IsNews(account))
        return;
    CloudDevice::OnRenewing().RaiseGuarded(listener);
    const CloudDocument before = record.documents;
    record.Merge(std::move(account), state.user.id, rules);
    Save();
    if (record.documents != before)
        CloudDevice::OnRenewed().RaiseGuarded(listener);
}

// Also what was kept of the same player for other servers.
void EraseRecords(const std::string& player) {
    const std::string key = state.records[player].key;
    std::erase_if(state.records, [&](const auto& record) { return record.second.key == key; });
}

void EndSession(CloudOutcome::Account account) {
    CloudDevice::OnRenewing().RaiseGuarded(listener);
    if (account == CloudOutcome::Account::Deleted)
        EraseRecords(state.user.id);
    const bool isGuest = account == CloudOutcome::Account::Unknown;
    state.user = {.id = isGuest ? state.user.id : "", .email = "", .isEmailVerified = false};
    state.session.clear();
    Save();
    CloudDevice::OnSessionEnded().RaiseGuarded(listener, account);
}

enum class Next { Nothing, Again, Outdated };

// A newer revision, if there is one.
Task<Next> ReadNews() {
    const std::string session = state.session;
    const CloudAnswer<CloudAccount> answer = co_await server->Read(session);
    if (session != state.session || answer.IsUnreachable())
        co_return Next::Nothing;
    if (!answer.IsDone()) {
        if (answer.IsRefused(CloudOutcome::SessionEnded))
            EndSession(answer.account);
        co_return Next::Nothing;
    }
    state.user = answer.value.user;
    Adopt(Current(), answer.value);
    co_return Next::Again;
}

Task<Next> SendChanges() {
    const std::string session = state.session;
    const CloudDocument written = Current().documents;
    CloudDocument documents = Current().BeginWrite();
    Save();
    const CloudAnswer<int> answer = co_await server->Write(session, std::move(documents), Current().revision);
    if (session != state.session || answer.IsUnreachable())
        co_return Next::Nothing;
    if (answer.IsDone()) {
        Current().Arrive(written, answer.value);
        Save();
        co_return Next::Again;
    }
    if (answer.IsRefused(CloudOutcome::NotLatestRevision))
        co_return Next::Outdated;
    Current().attempts.pop_back();
    if (answer.IsRefused(CloudOutcome::SessionEnded))
        EndSession(answer.account);
    co_return Next::Nothing;
}

Task<> SynchronizeAll(bool looksForNews) {
    Next next = Next::Again;
    int refusals = 0; // one after the other
    while (next != Next::Nothing && refusals < mostRefusals && !state.session.empty()) {
        // Whether an earlier write has arrived is known before the next one goes.
        const bool mustRead = looksForNews || !Current().attempts.empty();
        looksForNews = false;
        if (mustRead)
            next = co_await ReadNews();
        if (next == Next::Nothing || state.session.empty() || Current().IsSent())
            co_return;
        next = co_await SendChanges();
        refusals = next == Next::Outdated ? refusals + 1 : 0;
    }
}

// The answer may get lost after the account has gone.
Task<CloudOutcome> DeleteOnServer(std::string session) {
    const CloudOutcome outcome = co_await CloudDevice::Server().DeleteAccount(session);
    if (!outcome.IsUnreachable())
        co_return outcome;
    const CloudAnswer<CloudAccount> account = co_await CloudDevice::Server().Read(session);
    co_return account.account == CloudOutcome::Account::Deleted ? CloudOutcome{} : outcome;
}

// --- entering and leaving

// A guest who had an account on another server keeps what that one needs when it comes back.
bool IsNewGuest() {
    return CloudDevice::IsGuest() && Current().revision == 0;
}

// With what the account has, what is unsent, and what a guest brings along.
PlayerDocuments RecordFor(const CloudAccount& account) {
    const auto known = state.records.find(account.user.id);
    const bool isKnown = known != state.records.end();
    // He went on from there with another server, or the account was made from what he has.
    const bool isHis = CloudDevice::IsGuest() &&
                       (isKnown ? Current().key == known->second.key : Current().LastWriteIn(account) > 0);
    PlayerDocuments record = isKnown ? known->second : isHis ? Current() : PlayerDocuments{};
    if (isHis)
        record.documents = Current().documents;
    if (record.IsNews(account))
        record.Merge(account, isHis && !isKnown ? state.user.id : account.user.id, rules);
    if (!isHis) { // nobody who has the record's key goes on from here
        record.key = NewKey();
        record.attempts.clear();
    }
    CloudChanges::Count(record.documents, account.user.id, rules);
    if (CloudDevice::IsGuest())
        CloudChanges::Complete(record.documents, Current().documents, rules);
    return record;
}

// What is unsent waits for the next login.
void Leave() {
    if (!CloudDevice::HasUser())
        return;
    const bool isSent = !CloudDevice::IsGuest() && Current().IsSent() && Current().attempts.empty();
    if (isSent || IsNewGuest())
        state.records.erase(state.user.id);
    state.session.clear();
    state.user = {};
}

// In one write: after half of it, the next start would send no documents as those of the account. If it
// fails, everything is as before.
CloudOutcome Enter(const CloudAccount& account) {
    CloudDevice::OnRenewing().RaiseGuarded(listener);
    const State before = state;
    if (CloudDevice::IsGuest())
        CountEarlier();
    PlayerDocuments record = RecordFor(account);
    Leave();
    state.session = account.session;
    state.user = account.user;
    state.records[state.user.id] = std::move(record);
    if (const FileResult result = Save(); !result) {
        state = before;
        CloudDevice::Server().SignOut(account.session);
        return CloudOutcome::NotKept(result.problem);
    }
    if (!before.session.empty())
        CloudDevice::Server().SignOut(before.session);
    CloudDevice::OnUserChanged().RaiseGuarded(listener);
    return {};
}

// Unless somebody else has signed in since the player asked.
CloudOutcome EnterFor(const std::string& asker, const CloudAccount& account) {
    if (state.session.empty() || state.user.id == asker)
        return Enter(account);
    CloudDevice::Server().SignOut(account.session);
    return CloudOutcome::NoAnswer();
}

// For an account that begins with them.
CloudAnswer<CloudDocument> GuestsDocuments() {
    if (!CloudDevice::IsGuest())
        return {{}, CloudDocument::object()};
    CountEarlier();
    CloudDocument documents = Current().BeginWrite();
    if (const FileResult noted = Save(); !noted) {
        Current().attempts.pop_back();
        return {CloudOutcome::NotKept(noted.problem)};
    }
    return {{}, std::move(documents)};
}

// The session that the player has just begun takes the place of his old one.
CloudOutcome Renew(const std::string& player, const CloudAnswer<CloudAccount>& answer) {
    if (!answer.IsDone())
        return answer;
    if (answer.value.user.id != player || state.user.id != player) {
        CloudDevice::Server().SignOut(answer.value.session);
        return CloudOutcome::Refuse(CloudOutcome::WrongCredentials);
    }
    const std::string before = std::exchange(state.session, answer.value.session);
    if (Save()) // else the next start needs it
        CloudDevice::Server().SignOut(before);
    return answer;
}

} // namespace

void CloudDevice::UseAddress(std::string used) {
    address = std::move(used);
}

void CloudDevice::UseServer(std::unique_ptr<CloudServer> used) {
    server = std::move(used);
}

CloudServer& CloudDevice::Server() {
    if (!server && address.empty())
        server = std::make_unique<EmbeddedCloudServer>(Folder());
    if (!server)
        server = std::make_unique<RemoteCloudServer>(address);
    return *server;
}

void CloudDevice::UseRules(Rules used) {
    rules = std::move(used);
}

bool CloudDevice::HasUser() {
    ReadOnce();
    return !state.user.id.empty();
}

bool CloudDevice::IsGuest() {
    return HasUser() && state.session.empty();
}

bool CloudDevice::HasAccount() {
    return HasUser() && !IsGuest();
}

const CloudUser& CloudDevice::User() {
    ReadOnce();
    return state.user;
}

void CloudDevice::BeginGuest() {
    ReadOnce();
    state.user = {.id = NewKey(), .email = "", .isEmailVerified = false};
    Current().key = NewKey();
    Save();
}

Task<CloudOutcome> CloudDevice::SignUp(std::string email, std::string password) {
    const std::string asker = User().id;
    const CloudAnswer<CloudDocument> documents = GuestsDocuments();
    if (!documents.IsDone())
        co_return documents;
    const CloudAnswer<CloudAccount> made = co_await Server().SignUp(email, password, documents.value);
    if (made.IsDone())
        co_return EnterFor(asker, made.value);
    if (!made.IsRefused(CloudOutcome::AddressTaken) || !IsGuest())
        co_return made;
    // By this very guest, if an answer got lost.
    const CloudAnswer<CloudAccount> own = co_await Server().SignIn(email, password);
    if (!own.IsDone())
        co_return made;
    if (IsGuest() && Current().LastWriteIn(own.value) > 0)
        co_return Enter(own.value);
    Server().SignOut(own.value.session);
    co_return made;
}

Task<CloudOutcome> CloudDevice::SignIn(std::string email, std::string password) {
    const std::string asker = User().id;
    const CloudAnswer<CloudAccount> answer = co_await Server().SignIn(std::move(email), std::move(password));
    if (!answer.IsDone())
        co_return answer;
    co_return EnterFor(asker, answer.value);
}

Task<CloudOutcome> CloudDevice::SignInAgain(std::string email, std::string password) {
    const std::string player = User().id;
    const CloudAnswer<CloudAccount> answer = co_await Server().SignIn(std::move(email), std::move(password));
    co_return Renew(player, answer);
}

Task<CloudOutcome> CloudDevice::SignInWithGoogle() {
    const std::string asker = User().id;
    const BrowserLogin browser;
    const CloudAnswer<CloudDocument> login = co_await browser.Ask();
    if (!login.IsDone())
        co_return login;
    const CloudAnswer<CloudDocument> documents = GuestsDocuments();
    if (!documents.IsDone())
        co_return documents;
    const CloudAnswer<CloudAccount> account =
        co_await Server().SignInWithGoogle(login.value, documents.value);
    const CloudAnswer<CloudAccount> answer = browser.Accept(account);
    if (!answer.IsDone())
        co_return answer;
    co_return EnterFor(asker, answer.value);
}

Task<CloudOutcome> CloudDevice::SignInAgainWithGoogle() {
    const std::string player = User().id;
    const BrowserLogin browser;
    const CloudAnswer<CloudDocument> login = co_await browser.Ask();
    if (!login.IsDone())
        co_return login;
    const CloudAnswer<CloudAccount> account = co_await Server().SignInWithGoogle(login.value);
    co_return Renew(player, browser.Accept(account));
}

void CloudDevice::SignOut() {
    if (!HasAccount())
        return;
    OnRenewing().RaiseGuarded(listener);
    const std::string session = state.session;
    Leave();
    Save();
    Server().SignOut(session);
}

Task<CloudOutcome> CloudDevice::DeleteAccount() {
    const std::string player = User().id;
    CloudOutcome outcome;
    if (!IsGuest())
        outcome = co_await DeleteOnServer(state.session);
    if (!outcome.IsDone())
        co_return outcome;
    EraseRecords(player);
    const bool isCurrent = state.user.id == player;
    if (isCurrent) {
        state.session.clear();
        state.user = {};
    }
    Save();
    if (isCurrent)
        OnUserChanged().RaiseGuarded(listener);
    co_return outcome;
}

Task<CloudOutcome> CloudDevice::AddPassword(std::string password) {
    const std::string session = state.session;
    const CloudOutcome outcome = co_await Server().AddPassword(session, std::move(password));
    if (outcome.IsDone() && session == state.session) {
        state.user.hasPassword = true;
        Save();
    }
    co_return outcome;
}

Task<CloudOutcome> CloudDevice::ChangeEmail(std::string email) {
    return Server().ChangeEmail(state.session, std::move(email));
}

Task<CloudOutcome> CloudDevice::ConfirmEmail() {
    return Server().ConfirmEmail(state.session);
}

Task<CloudAnswer<std::vector<CloudBackup>>> CloudDevice::ListBackups() {
    return Server().ListBackups(state.session);
}

Task<CloudOutcome> CloudDevice::PutBackup(CloudBackup backup) {
    return Server().PutBackup(state.session, std::move(backup));
}

Task<CloudAnswer<CloudBackup>> CloudDevice::FetchBackup(std::string name) {
    return Server().FetchBackup(state.session, std::move(name));
}

Task<CloudOutcome> CloudDevice::DeleteBackup(std::string name) {
    return Server().DeleteBackup(state.session, std::move(name));
}

CloudDocument CloudDevice::Read(const std::string& collection) {
    return HasUser() ? Current().documents.value(collection, CloudDocument::object())
                     : CloudDocument::object();
}

void CloudDevice::Write(const std::map<std::string, CloudDocument>& documents) {
    if (!HasUser())
        return;
    CountEarlier();
    for (const auto& [collection, document] : documents)
        Current().documents[collection] = document;
    CloudChanges::Count(Current().documents, state.user.id + Current().key, rules);
    Save();
}

void CloudDevice::Delete(const std::string& collection) {
    if (HasUser() && Current().documents.erase(collection) > 0)
        Save();
}

Task<> CloudDevice::Synchronize(bool looksForNews) {
    if (!HasAccount())
        co_return;
    isAskedAgain = true;
    if (isSynchronizing)
        co_return;
    isSynchronizing = true;
    Server();
    const std::shared_ptr<void> end(nullptr, [](void*) { isSynchronizing = false; }); // also after an error
    while (std::exchange(isAskedAgain, false)) {
        const Task<> work = SynchronizeAll(looksForNews);
        co_await work;
        looksForNews = false;
    }
}

Task<bool> CloudDevice::CheckServer() {
    if (!Server().IsRemote())
        co_return true;
    const CloudAnswer<std::map<std::string, std::string>> answer = co_await Server().Configuration();
    ReadOnce();
    if (answer.IsDone() && CloudDocument(answer.value) != state.configuration) {
        state.configuration = answer.value;
        Save();
    }
    co_return !answer.IsUnreachable();
}

std::map<std::string, std::string> CloudDevice::Configuration() {
    ReadOnce();
    return state.configuration.get<std::map<std::string, std::string>>();
}

Event<>& CloudDevice::OnRenewing() {
    static Event<> onRenewing;
    return onRenewing;
}

Event<>& CloudDevice::OnRenewed() {
    static Event<> onRenewed;
    return onRenewed;
}

Event<>& CloudDevice::OnUserChanged() {
    static Event<> onUserChanged;
    return onUserChanged;
}

Event<CloudOutcome::Account>& CloudDevice::OnSessionEnded() {
    static Event<CloudOutcome::Account> onSessionEnded;
    return onSessionEnded;
}

void CloudDevice::Reset() {
    state = {};
    isRead = false;
    server = nullptr;
    address.clear();
    isSynchronizing = isAskedAgain = false;
}
