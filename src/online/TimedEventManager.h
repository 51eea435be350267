#pragma once

#include "platform/scene/Component.h"

// Counts the time of play.
class TimedEventManager : public Component {
public:
    virtual void Initialize() = 0;
};
