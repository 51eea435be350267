#include "platform/cloud/RemoteCloudServer.h"

#include "platform/device/JsonReader.h"
#include "platform/net/Http.h"
#include "platform/scene/Console.h"

#include <cstddef>
#include <utility>

namespace {

constexpr double patience = 10.0;
// Earlier servers took 8 MB, which are 11 in base64, and many lines need minutes for them.
constexpr double patienceForBackups = 300.0;
// Answers are read between two frames.
constexpr std::size_t largestAnswer = 3 * 1024 * 1024;
constexpr std::size_t largestBackup = 12 * 1024 * 1024;

CloudOutcome::Account ReadAccountState(const CloudDocument& refusal) {
    const auto found = refusal.find("account");
    if (found == refusal.end())
        return CloudOutcome::Account::Known;
    if (*found == "deleted")
        return CloudOutcome::Account::Deleted;
    return *found == "unknown" ? CloudOutcome::Account::Unknown : CloudOutcome::Account::Known;
}

// What can't be read is no answer.
CloudAnswer<CloudDocument> ReadAnswer(const HttpAnswer& answer) {
    if (!answer.error.empty())
        return {CloudOutcome::NoAnswer()};
    try {
        const auto json = JsonReader::Read<CloudDocument>(answer.body);
        if (answer.status == 200)
            return {{}, json.value("result", CloudDocument())};
        if (answer.status < 400 || answer.status >= 500)
            return {CloudOutcome::NoAnswer()};
        CloudOutcome outcome = CloudOutcome::Refuse(json.at("code").get<int>());
        outcome.account = ReadAccountState(json);
        return {outcome};
    } catch (const std::exception&) {
        return {CloudOutcome::NoAnswer()};
    }
}

std::string WithoutLastSlash(std::string address) {
    while (address.ends_with('/'))
        address.pop_back();
    return address;
}

} // namespace

RemoteCloudServer::RemoteCloudServer(std::string address) : address(WithoutLastSlash(std::move(address))) {}

Task<CloudAnswer<CloudDocument>> RemoteCloudServer::Ask(std::string request, CloudDocument values) {
    const bool isBackup = request == "putBackup" || request == "fetchBackup";
    const std::string session = values.value("session", "");
    values.erase("session");
    const std::string asked = address + "/v1/functions/" + request;
    HttpRequest post{.address = asked,
                     .headers = {"Content-Type: application/json", "Authorization: Bearer " + session},
                     .body = TextOf(values),
                     .timeout = isBackup ? patienceForBackups : patience,
                     .sizeLimit = isBackup ? largestBackup : largestAnswer,
                     .followsRedirections = false};
    const HttpAnswer answer = co_await Http::Post(std::move(post));
    CloudAnswer<CloudDocument> read = ReadAnswer(answer);
    if (read.IsUnreachable()) // the player only learns that there was no answer
        Console::Warning("No answer of use from " + asked + ": " + answer.Problem());
    co_return read;
}
