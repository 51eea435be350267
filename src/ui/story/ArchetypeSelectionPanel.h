#pragma once

#include "platform/scene/Component.h"

#include <functional>

// Chooses who the leaders of skipped stories were. Just one of the callbacks runs.
class ArchetypeSelectionPanel : public Component {
public:
    virtual void Setup(bool isPrologueSkipped, std::function<void()> onFinished,
                       std::function<void()> onCancelled) = 0;
};
