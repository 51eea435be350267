#pragma once

#include "platform/scene/Task.h"

#include <cstddef>
#include <functional>
#include <string>
#include <vector>

struct HttpRequest {
    std::string address;
    std::vector<std::string> headers = {}; // "Content-Type: application/json"
    std::string body = {};
    std::string user = {}; // basic authentication, where given
    std::string password = {};
    double timeout = 10.0; // seconds, for the whole exchange
    std::size_t sizeLimit = 16 * 1024 * 1024;
    bool followsRedirections = true; // never with a secret in the body: it would go along
};

// An answer, or why there is none.
struct HttpAnswer {
    int status = 0;
    std::string body;
    std::string error; // empty when the server answered, whatever it said

    bool IsSuccess() const { return error.empty() && status >= 200 && status < 300; }
    std::string Problem() const { return error.empty() ? "status " + std::to_string(status) : error; }
};

// Requests to web services. Certificates are always checked. Answers arrive among the completions of a frame:
//
//     const HttpAnswer answer = co_await Http::Get({.address = feed, .timeout = 2.0});
class Http {
public:
    static Task<HttpAnswer> Get(HttpRequest request);
    static Task<HttpAnswer> Post(HttpRequest request);

    // For tests: answers in place of the network, in the next frame. None again with an empty function.
    using Responder = std::function<HttpAnswer(const std::string& method, const HttpRequest& request)>;
    static void OverrideNetwork(Responder responder);

    // Gives up everything that is under way.
    static void DropAll();
};
