#include "online/accounts/MailingListHelper.h"

#include "online/services/OnlineSettings.h"
#include "platform/net/Http.h"
#include "platform/scene/Console.h"

#include <nlohmann/json.hpp>

Task<> MailingListHelper::AddSubscriber(std::string name, std::string email) {
    const OnlineSettings& settings = OnlineSettings::Instance();
    if (email.empty() || settings.mailingList.empty())
        co_return;
    const nlohmann::ordered_json body = {
        {"email_address", email}, {"status", "subscribed"}, {"merge_fields", {{"FNAME", name}}}};
    HttpRequest request{.address = settings.mailingList + "/lists/" + settings.mailingListId + "/members",
                        .headers = {"Content-Type: application/json"},
                        .body = body.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace),
                        .user = "anystring",
                        .password = settings.mailingListKey,
                        .followsRedirections = false};
    const HttpAnswer answer = co_await Http::Post(std::move(request));
    // Never the answer itself: it repeats the player's address.
    if (!answer.IsSuccess())
        Console::Error("The subscription to the news failed: " + answer.Problem());
}
