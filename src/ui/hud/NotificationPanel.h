#pragma once

#include "platform/scene/Component.h"

// Tells the player what has changed.
class NotificationPanel : public Component {
public:
    // From here on changes are noticed.
    virtual void Setup() = 0;
    virtual void Show() = 0;
};
