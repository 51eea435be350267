#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"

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
        std::vector<RSSFeedItem> items;
    };

    virtual void Setup() = 0;

    Event<const RSSFeedChannel&> onNewsFeedLoaded;
    Event<const RSSFeedChannel&> onVersionFeedLoaded;
};
