#include "platform/cloud/CloudServer.h"

#include "platform/cloud/Base64.h"
#include "platform/device/JsonReader.h"

#include <algorithm>
#include <utility>

namespace {

struct Refusal {
    int code;
    const char* text;
};
constexpr Refusal refusals[] = {
    {CloudOutcome::TooManyRequests, "Too many attempts. Please try again later."},
    {CloudOutcome::WrongCredentials, "An internal error has occurred."},
    {CloudOutcome::SessionTooOld, "Please log in again first."},
    {CloudOutcome::MalformedAddress, "The email address is not valid."},
    {CloudOutcome::AddressTaken, "The email address is already in use."},
};

// The device keeps them inside other JSON.
constexpr JsonReader::Limits documentLimits = {.depth = 32, .size = 1024 * 1024};

// What makes no sense counts as none, and the player's devices bring again what they have. Whoever had a
// session could close the account for good otherwise.
CloudDocument ReadDocuments(const std::string& text) {
    try {
        return ParseDocuments(text);
    } catch (const std::exception&) {
        return CloudDocument::object();
    }
}

CloudAccount ReadAccount(const CloudDocument& result) {
    CloudAccount account;
    account.session = result.value("session", "");
    account.user = {result.at("id"), result.at("email"), result.at("emailVerified"),
                    result.value("hasPassword", true)};
    account.documents = ReadDocuments(result.at("documents"));
    account.revision = result.at("revision");
    return account;
}

CloudBackup ReadBackup(const CloudDocument& result) {
    return {.name = result.value("name", ""),
            .version = result.at("version"),
            .originalFileName = result.at("originalFileName"),
            .updated = result.value("updated", 0LL),
            .data = Base64::Decode(result.value("data", ""))};
}

std::vector<CloudBackup> ReadBackups(const CloudDocument& result) {
    if (!result.is_array())
        throw std::runtime_error("expected a list of backups"); // none at all isn't an empty one
    std::vector<CloudBackup> backups;
    for (const CloudDocument& backup : result)
        backups.push_back(ReadBackup(backup));
    return backups;
}

} // namespace

std::string TextOf(const CloudDocument& document) {
    return document.dump(-1, ' ', false, CloudDocument::error_handler_t::replace);
}

void CheckDocuments(const CloudDocument& documents) {
    const auto isObject = [](const CloudDocument& document) { return document.is_object(); };
    if (!documents.is_object() || !std::ranges::all_of(documents, isObject))
        throw std::runtime_error("expected documents by collection");
}

CloudDocument ParseDocuments(const std::string& text) {
    auto documents = JsonReader::Read<CloudDocument>(text, documentLimits);
    CheckDocuments(documents);
    return documents;
}

CloudOutcome CloudOutcome::Refuse(int code) {
    for (const Refusal& refusal : refusals)
        if (refusal.code == code)
            return {Kind::Refused, code, refusal.text};
    return {Kind::Refused, code, "An error occurred."};
}

CloudOutcome CloudOutcome::NoAnswer() {
    return {Kind::Unreachable, 0, "The server can't be reached. Please try again later."};
}

CloudOutcome CloudOutcome::NotKept(FileProblem problem) {
    switch (problem) {
    case FileProblem::NoSpace:
        return {Kind::NotKept, 0, "There is no space left on this device. Free some and try again."};
    case FileProblem::NotAllowed:
        return {Kind::NotKept, 0, "The game may not write into the folder of its accounts."};
    default:
        return {Kind::NotKept, 0, "The accounts on this device can't be read now. Please try again later."};
    }
}

// What can't be read is no answer.
template <typename T>
Task<CloudAnswer<T>> CloudServer::Ask(std::string request, CloudDocument values,
                                      T (*read)(const CloudDocument&)) {
    const CloudAnswer<CloudDocument> answer = co_await Ask(std::move(request), std::move(values));
    if (!answer.IsDone())
        co_return CloudAnswer<T>{answer};
    try {
        co_return CloudAnswer<T>{{}, read(answer.value)};
    } catch (const std::exception&) {
        co_return CloudAnswer<T>{CloudOutcome::NoAnswer()};
    }
}

Task<CloudOutcome> CloudServer::Tell(std::string request, CloudDocument values) {
    const CloudAnswer<CloudDocument> answer = co_await Ask(std::move(request), std::move(values));
    co_return answer;
}

Task<CloudAnswer<CloudAccount>> CloudServer::SignUp(std::string email, std::string password,
                                                    CloudDocument documents) {
    return Ask("signUp", {{"email", email}, {"password", password}, {"documents", TextOf(documents)}},
               &ReadAccount);
}

Task<CloudAnswer<CloudAccount>> CloudServer::SignIn(std::string email, std::string password) {
    return Ask("signIn", {{"email", email}, {"password", password}}, &ReadAccount);
}

Task<CloudAnswer<CloudDocument>> CloudServer::AskGoogle(int port) {
    const std::string place = std::to_string(port);
    return Ask<CloudDocument>("askGoogle", {{"port", place}}, [](const CloudDocument& result) {
        const auto texts = result.get<std::map<std::string, std::string>>();
        if (!texts.contains("address") || !texts.contains("state"))
            throw std::runtime_error("expected a way to Google and back");
        return CloudDocument(texts);
    });
}

Task<CloudAnswer<CloudAccount>> CloudServer::SignInWithGoogle(CloudDocument login) {
    return Ask("signInWithGoogle", std::move(login), &ReadAccount);
}

Task<CloudAnswer<CloudAccount>> CloudServer::SignInWithGoogle(CloudDocument login, CloudDocument documents) {
    login["documents"] = TextOf(documents);
    return SignInWithGoogle(std::move(login));
}

Task<CloudOutcome> CloudServer::SignOut(std::string session) {
    return Tell("signOut", {{"session", session}});
}

Task<CloudAnswer<CloudAccount>> CloudServer::Read(std::string session) {
    return Ask("read", {{"session", session}}, &ReadAccount);
}

Task<CloudAnswer<int>> CloudServer::Write(std::string session, CloudDocument documents, int revision) {
    return Ask<int>("write", {{"session", session}, {"documents", TextOf(documents)}, {"revision", revision}},
                    [](const CloudDocument& result) { return result.at("revision").get<int>(); });
}

Task<CloudOutcome> CloudServer::DeleteAccount(std::string session) {
    return Tell("deleteAccount", {{"session", session}});
}

Task<CloudOutcome> CloudServer::AddPassword(std::string session, std::string password) {
    return Tell("addPassword", {{"session", session}, {"password", password}});
}

Task<CloudOutcome> CloudServer::ChangeEmail(std::string session, std::string email) {
    return Tell("changeEmail", {{"session", session}, {"email", email}});
}

Task<CloudOutcome> CloudServer::ConfirmEmail(std::string session) {
    return Tell("confirmEmail", {{"session", session}});
}

Task<CloudOutcome> CloudServer::ResetPassword(std::string email) {
    return Tell("resetPassword", {{"email", email}});
}

Task<CloudAnswer<std::vector<CloudBackup>>> CloudServer::ListBackups(std::string session) {
    return Ask("listBackups", {{"session", session}}, &ReadBackups);
}

Task<CloudOutcome> CloudServer::PutBackup(std::string session, CloudBackup backup) {
    return Tell("putBackup", {{"session", session},
                              {"name", backup.name},
                              {"version", backup.version},
                              {"originalFileName", backup.originalFileName},
                              {"data", Base64::Encode(backup.data)}});
}

Task<CloudAnswer<CloudBackup>> CloudServer::FetchBackup(std::string session, std::string name) {
    return Ask("fetchBackup", {{"session", session}, {"name", name}}, &ReadBackup);
}

Task<CloudOutcome> CloudServer::DeleteBackup(std::string session, std::string name) {
    return Tell("deleteBackup", {{"session", session}, {"name", name}});
}

Task<CloudAnswer<std::map<std::string, std::string>>> CloudServer::Configuration() {
    return Ask<std::map<std::string, std::string>>(
        "configuration", CloudDocument::object(),
        [](const CloudDocument& result) { return result.get<std::map<std::string, std::string>>(); });
}
