#pragma once

#include "platform/scene/Component.h"

#include <functional>

// Asks whether analytics may be sent.
class ConsentPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual void RegisterToOnConsentCompleted(Ref<Referable> owner, std::function<void()> callback) = 0;
    virtual void RemoveAllConsentCompletedListeners() = 0;
};
