#pragma once

#include "platform/scene/Component.h"

#include <functional>

// What the player sees first.
class SplashScreenPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual void RegisterToOnSplashScreenFinished(Ref<Referable> owner, std::function<void()> callback) = 0;
};
