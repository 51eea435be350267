#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"

#include <string>
#include <vector>

// Loads the news and the list of versions. All that it hands out comes from outside.
class RSSFeedManager : public Component {
public:
    struct RSSFeedItem {
        std::string title = {};
        std::string category = {};
        std::string creator = {};
        std::string guid = {};
        std::string link = {};
        std::string pubDate = {};
        std::string description = {};
        std::string mediaURL = {};
    };
    struct RSSFeedChannel {
        std::string title = {};
        std::string link = {};
        std::string description = {};
        std::string docs = {};
        std::string managingEditor = {};
        std::string webMaster = {};
        std::string lastBuildDate = {};
        std::vector<RSSFeedItem> items = {};
    };

    static void Describe(Description<RSSFeedManager>& description);

    // Loads both feeds once the scene is ready and its cards listen. A load that is under way is given up.
    void Setup();
    // Throws std::runtime_error for a text that is no XML. One that is no feed has no items.
    static RSSFeedChannel CreateRSSFeedChannel(const std::string& text);

    Event<const RSSFeedChannel&> onNewsFeedLoaded;
    Event<const RSSFeedChannel&> onVersionFeedLoaded;

private:
    void LoadFeeds();
    Sequence SetupRSSFeedChannel(std::string url, Event<const RSSFeedChannel&>& onLoaded);

    Sequence newsLoad;
    Sequence versionLoad;
};
