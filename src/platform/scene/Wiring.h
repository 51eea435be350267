#pragma once

#include "platform/scene/Ref.h"

#include <functional>
#include <string>
#include <unordered_map>

class Component;
class EventDescription;

// Which thing of a copied subtree stands for which of the original.
using CopyMap = std::unordered_map<const Referable*, Referable*>;

// What travels along a wire from an event to an operation: nothing, or the one member that both ends agree
// on.
struct WireValue {
    bool truth = false;
    double number = 0.0;
    std::string text;
    Ref<Component> component;
};
using WiredCall = std::function<void(Component& target, const WireValue& value)>;

// An event that calls an operation, as a scene file says it. Objects remember theirs, so that copies get them
// too.
struct Wiring {
    Ref<Component> source;
    const EventDescription* event;
    Ref<Component> target;
    WiredCall call;

    void Connect() const;
};
