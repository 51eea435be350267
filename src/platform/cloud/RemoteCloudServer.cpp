#include "platform/cloud/RemoteCloudServer.h"

#include "platform/net/Http.h"

#include <cstddef>
#include <utility>

namespace {

constexpr double patience = 10.0;
// 8 MB are 11 in base64, and many lines take minutes for them.
constexpr double patienceForBackups = 300.0;
// Answers are read between two frames.
constexpr std::size_t largestAnswer = 2 * 1024 * 1024;
constexpr std::size_t largestBackup = 12 * 1024 * 1024;

CloudAnswer<CloudDocument> ReadAnswer(const HttpAnswer& answer) {
    if (!answer.error.empty())
        return {CloudOutcome::NoAnswer()};
    const CloudDocument json = CloudDocument::parse(answer.body, nullptr, false);
    if (!json.is_object())
        return {CloudOutcome::NoAnswer()};
    if (answer.status == 200)
        return {{}, json.value("result", CloudDocument())};
    const bool isRefused = answer.status >= 400 && answer.status < 500 && json.contains("code") &&
                           json["code"].is_number_integer();
    CloudOutcome outcome = isRefused ? CloudOutcome::Refuse(json["code"]) : CloudOutcome::NoAnswer();
    outcome.isAccountGone = isRefused && json.contains("isAccountGone") && json["isAccountGone"] == true;
    return {outcome};
}

} // namespace

RemoteCloudServer::RemoteCloudServer(std::string address) : address(std::move(address)) {}

Task<CloudAnswer<CloudDocument>> RemoteCloudServer::Ask(std::string request, CloudDocument values) {
    const bool isBackup = request == "putBackup" || request == "fetchBackup";
    HttpRequest post{.address = address + "/v1/functions/" + request,
                     .headers = {"Content-Type: application/json"},
                     .body = TextOf(values),
                     .timeout = isBackup ? patienceForBackups : patience,
                     .sizeLimit = isBackup ? largestBackup : largestAnswer,
                     .followsRedirections = false};
    const HttpAnswer answer = co_await Http::Post(std::move(post));
    co_return ReadAnswer(answer);
}
