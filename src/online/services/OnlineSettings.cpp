#include "online/services/OnlineSettings.h"

#include "platform/assets/Assets.h"
#include "platform/scene/Description.h"
#include "util/Log.h"

#include <algorithm>
#include <array>
#include <string_view>
#include <utility>

namespace {

constexpr const char* address = "settings/Online.xml";

void DropUnsafe(std::string& wanted) {
    if (wanted.empty() || OnlineSettings::IsSafe(wanted))
        return;
    const std::string found = std::exchange(wanted, "");
    Log::Error("Expected an address with https in " + std::string(address) + ", found " + found);
}

} // namespace

void OnlineSettings::Describe(Description<OnlineSettings>& description) {
    using Self = OnlineSettings;
    description.Fields<&Self::server, &Self::analytics, &Self::analyticsKey, &Self::mailingList,
                       &Self::mailingListId, &Self::mailingListKey, &Self::newsFeed, &Self::versionFeed,
                       &Self::privacyPolicy>();
}

const OnlineSettings& OnlineSettings::Instance() {
    static const OnlineSettings none;
    // The catalogue keeps it; a test brings a file of its own.
    const Ref<OnlineSettings> settings = Assets::Load<OnlineSettings>(address);
    if (!settings)
        return none;
    for (std::string* each : {&settings->server, &settings->analytics, &settings->mailingList,
                              &settings->newsFeed, &settings->versionFeed, &settings->privacyPolicy})
        DropUnsafe(*each);
    return *settings;
}

bool OnlineSettings::IsSafe(const std::string& wanted) {
    if (wanted.starts_with("https://"))
        return true;
    constexpr std::array<std::string_view, 3> own = {"http://127.0.0.1", "http://localhost", "http://[::1]"};
    return std::ranges::any_of(own, [&](std::string_view start) {
        const std::string_view rest = std::string_view(wanted).substr(std::min(start.size(), wanted.size()));
        return wanted.starts_with(start) && (rest.empty() || rest[0] == ':' || rest[0] == '/') &&
               rest.substr(0, rest.find('/')).find('@') == std::string_view::npos;
    });
}
