#pragma once

#include "online/services/RSSFeedManager.h"

#include <optional>
#include <string>
#include <string_view>

// Tells on the main menu that there is a newer build of the game for this system.
class VersionNotice : public Component {
public:
    static void Describe(Description<VersionNotice>& description);

    // The build that the list of versions has for a system, or none.
    static std::optional<int> FindBuild(const RSSFeedManager::RSSFeedChannel& versions,
                                        std::string_view system);
    // "1.2.3.317" is build 317.
    static std::optional<int> BuildOf(std::string_view version);

protected:
    void OnCreated() override;

private:
    void Listen();
    void OnVersionFeedLoaded(const RSSFeedManager::RSSFeedChannel& versions);

    Ref<SceneObject> notice;
};
