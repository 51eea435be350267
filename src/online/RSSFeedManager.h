#pragma once

#include "platform/scene/Component.h"

// Loads the news and the list of versions.
class RSSFeedManager : public Component {
public:
    virtual void Setup() = 0;
};
