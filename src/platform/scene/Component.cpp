#include "platform/scene/Component.h"

#include "platform/scene/ComponentCallbacks.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"

::Transform& Component::Transform() const {
    return object->Transform();
}

void Component::SetEnabled(bool shouldBeEnabled) {
    isEnabled = shouldBeEnabled;
    Switch();
}

void Component::Switch() {
    const bool shouldBeOn = isEnabled && !isDestroyed && object && object->IsActiveInTree();
    if (shouldBeOn == isOn || (shouldBeOn && !isCreated))
        return;
    isOn = shouldBeOn;
    if (isOn)
        ComponentCallbacks::CallSwitchedOn(*this);
    else
        ComponentCallbacks::CallSwitchedOff(*this);
}

void Component::Destroy() {
    if (isDestroyed)
        return;
    object->Detach(*this);
    End();
    Graveyard::Bury(this);
}

void Component::End() {
    isDestroyed = true;
    Switch();
    if (isCreated)
        ComponentCallbacks::CallDestroyed(*this);
    Die();
}

std::unique_ptr<::Transform> Component::MakeTransform() const {
    return nullptr;
}
