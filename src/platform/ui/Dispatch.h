#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Console.h"
#include "platform/scene/SceneObject.h"

#include <vector>

// Hands pointer and selection events to components.

template <typename Handler>
std::vector<Handler*> HandlersOn(const SceneObject& object) {
    std::vector<Handler*> handlers;
    for (Component* component : object.Components())
        if (auto* handler = dynamic_cast<Handler*>(component); handler && component->IsOn())
            handlers.push_back(handler);
    return handlers;
}

// The object itself or the nearest one above it that has such a component.
template <typename Handler>
SceneObject* NearestWith(SceneObject* object) {
    for (; object; object = object->Parent())
        if (!HandlersOn<Handler>(*object).empty())
            return object;
    return nullptr;
}

// Reaches every such component, also when one of them destroys the object: its memory lasts to the frame's
// end. An error ends only the call that it leaves.
template <typename Handler, typename Call>
void Dispatch(SceneObject* object, Call call) {
    if (!object)
        return;
    for (Handler* handler : HandlersOn<Handler>(*object)) {
        try {
            call(*handler);
        } catch (...) {
            Console::Exception(std::current_exception(), object->Path());
        }
    }
}
