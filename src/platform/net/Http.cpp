#include "platform/net/Http.h"

#include "platform/device/Device.h"
#include "platform/scene/FrameLoop.h"

#include <curl/curl.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

namespace {

constexpr long mostRedirections = 5;

// One request on its way. It stays where it is: the transfer library keeps its address.
struct Exchange {
    Exchange() = default;
    Exchange(const Exchange&) = delete;
    Exchange& operator=(const Exchange&) = delete;
    ~Exchange() {
        curl_easy_cleanup(handle);
        curl_slist_free_all(headers);
    }

    HttpRequest request;
    HttpAnswer answer;
    TaskSource<HttpAnswer> source;
    CURL* handle = nullptr;
    curl_slist* headers = nullptr;
    char error[CURL_ERROR_SIZE] = "";
};

// Everything that is under way. Nothing blocks: each frame moves what can be moved.
class Exchanges {
public:
    ~Exchanges() { DropAll(); }

    Task<HttpAnswer> Start(const char* method, HttpRequest request);
    void Advance();
    void DropAll();

private:
    void Finish(CURL* handle, CURLcode code);

    CURLM* transfers = nullptr;
    std::vector<std::unique_ptr<Exchange>> running;
};

Exchanges& Running() {
    static Exchanges exchanges;
    return exchanges;
}

Http::Responder& TestResponder() {
    static Http::Responder responder;
    return responder;
}

std::size_t Receive(char* data, std::size_t, std::size_t length, void* user) {
    Exchange& exchange = *static_cast<Exchange*>(user);
    if (exchange.answer.body.size() + length > exchange.request.sizeLimit) {
        exchange.answer.error =
            "the answer is larger than " + std::to_string(exchange.request.sizeLimit) + " bytes";
        return 0;
    }
    exchange.answer.body.append(data, length);
    return length;
}

void SetUp(Exchange& exchange, bool isPost) {
    const HttpRequest& request = exchange.request;
    CURL* handle = exchange.handle;
    curl_easy_setopt(handle, CURLOPT_URL, request.address.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // A safe start must not end on an open line.
    const bool isSafe = request.address.starts_with("https:");
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, isSafe ? "https" : "http,https");
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, request.followsRedirections ? 1L : 0L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, mostRedirections);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, std::lround(request.timeout * 1000.0));
    // Each has a line of its own: one that was open while the machine slept is dead, and nobody says so.
    curl_easy_setopt(handle, CURLOPT_FRESH_CONNECT, 1L);
    curl_easy_setopt(handle, CURLOPT_FORBID_REUSE, 1L);
    // With a folder of certificates beside their file, all are read anew for each line: longer than a frame.
    curl_easy_setopt(handle, CURLOPT_CAPATH, nullptr);
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // Without this a name server that stays silent holds up the frame in which the time is over, and the end.
    curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, exchange.error);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &Receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &exchange);

    for (const std::string& header : request.headers)
        exchange.headers = curl_slist_append(exchange.headers, header.c_str());
    if (isPost) {
        // Without this the library waits a second for a go-ahead before it sends a long body.
        exchange.headers = curl_slist_append(exchange.headers, "Expect:");
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body.data());
    }
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, exchange.headers);
    if (!request.user.empty() || !request.password.empty()) {
        curl_easy_setopt(handle, CURLOPT_HTTPAUTH, CURLAUTH_BASIC);
        curl_easy_setopt(handle, CURLOPT_USERNAME, request.user.c_str());
        curl_easy_setopt(handle, CURLOPT_PASSWORD, request.password.c_str());
    }
}

Task<HttpAnswer> AnswerLater(HttpAnswer answer) {
    co_await Milliseconds{0};
    co_return answer;
}

Task<HttpAnswer> Exchanges::Start(const char* method, HttpRequest request) {
    if (TestResponder())
        return AnswerLater(TestResponder()(method, request));
    if (Device::IsNetworkOverriddenOff())
        return AnswerLater({.status = 0, .body = "", .error = "there is no network"});

    if (!transfers) {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        transfers = curl_multi_init();
    }
    auto exchange = std::make_unique<Exchange>();
    exchange->request = std::move(request);
    exchange->handle = curl_easy_init();
    SetUp(*exchange, std::string_view(method) == "POST");
    curl_multi_add_handle(transfers, exchange->handle);
    const Task<HttpAnswer> task = exchange->source.GetTask();
    running.push_back(std::move(exchange));
    return task;
}

void Exchanges::Advance() {
    if (running.empty())
        return;
    int count = 0;
    curl_multi_perform(transfers, &count);
    while (const CURLMsg* message = curl_multi_info_read(transfers, &count))
        if (message->msg == CURLMSG_DONE)
            Finish(message->easy_handle, message->data.result);
}

void Exchanges::Finish(CURL* handle, CURLcode code) {
    const auto found =
        std::ranges::find_if(running, [handle](const auto& exchange) { return exchange->handle == handle; });
    const std::unique_ptr<Exchange> exchange = std::move(*found);
    running.erase(found);
    curl_multi_remove_handle(transfers, handle);

    HttpAnswer& answer = exchange->answer;
    long status = 0;
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
    answer.status = static_cast<int>(status);
    if (code != CURLE_OK && answer.error.empty())
        answer.error = exchange->error[0] ? exchange->error : curl_easy_strerror(code);
    // Whoever waits may send the next request from here.
    exchange->source.Finish(std::move(answer));
}

void Exchanges::DropAll() {
    for (const auto& exchange : running)
        curl_multi_remove_handle(transfers, exchange->handle);
    running.clear();
    if (transfers)
        curl_multi_cleanup(transfers);
    transfers = nullptr;
}

const FrameStep advance(FramePhase::Completions, "http", [] { Running().Advance(); });

} // namespace

Task<HttpAnswer> Http::Get(HttpRequest request) {
    return Running().Start("GET", std::move(request));
}

Task<HttpAnswer> Http::Post(HttpRequest request) {
    return Running().Start("POST", std::move(request));
}

void Http::OverrideNetwork(Responder responder) {
    TestResponder() = std::move(responder);
}

void Http::DropAll() {
    Running().DropAll();
}
