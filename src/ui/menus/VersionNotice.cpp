#include "ui/menus/VersionNotice.h"

#include "core/GameManager.h"
#include "platform/device/Device.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "util/Managers.h"
#include "util/Platform.h"

static const ComponentClass<VersionNotice> registration;

namespace {

// As the list of versions calls them.
std::string_view System() {
    if (Platform::IsIPhone())
        return "iOS";
    if (Platform::IsAndroid())
        return "Android";
#if defined(_WIN32)
    return "Windows";
#elif defined(__APPLE__)
    return "Mac";
#else
    return "";
#endif
}

// "Build 317 is out" gives 317.
std::optional<int> FirstNumber(std::string_view text) {
    constexpr std::string_view digits = "0123456789";
    const std::size_t begin = std::min(text.find_first_of(digits), text.size());
    const std::size_t end = std::min(text.find_first_not_of(digits, begin), text.size());
    return ParseNumber<int>(text.substr(begin, end - begin));
}

} // namespace

void VersionNotice::Describe(Description<VersionNotice>& description) {
    description.Fields<&VersionNotice::notice>();
}

void VersionNotice::OnCreated() {
    notice->SetActive(false);
    GameManager::OnReady(this, &VersionNotice::Listen);
}

void VersionNotice::Listen() {
    if (const Ref<::RSSFeedManager> feeds = Managers::Instance()->RSSFeedManager())
        feeds->onVersionFeedLoaded.Add(this, &VersionNotice::OnVersionFeedLoaded);
}

std::optional<int> VersionNotice::BuildOf(std::string_view version) {
    return ParseNumber<int>(version.substr(version.rfind('.') + 1));
}

std::optional<int> VersionNotice::FindBuild(const RSSFeedManager::RSSFeedChannel& versions,
                                            std::string_view system) {
    for (const RSSFeedManager::RSSFeedItem& item : versions.items) {
        if (system.empty() || item.title != system)
            continue;
        const std::optional<int> whole = ParseNumber<int>(item.description);
        const std::optional<int> build = whole ? whole : FirstNumber(item.description);
        if (!build)
            Console::Warning("Could not extract build number from RSS description: '" + item.description +
                             "'");
        return build;
    }
    return std::nullopt;
}

void VersionNotice::OnVersionFeedLoaded(const RSSFeedManager::RSSFeedChannel& versions) {
    const std::optional<int> latest = FindBuild(versions, System());
    const std::optional<int> own = BuildOf(Device::ApplicationVersion());
    if (latest && own)
        notice->SetActive(*own < *latest);
}
