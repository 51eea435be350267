#pragma once

#include "platform/scene/Component.h"

#include <functional>

// Asks for what the skipped prologue would have decided. Just one of the callbacks runs.
class SkipProloguePanel : public Component {
public:
    virtual void Setup(std::function<void()> onFinished, std::function<void()> onCancelled) = 0;
};
