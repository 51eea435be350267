#include "platform/scene/Graveyard.h"

#include "platform/scene/ComponentCallbacks.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Sequence.h"

#include <utility>
#include <vector>

namespace {

std::vector<Component*> components;
std::vector<SceneObject*> objects;

} // namespace

void Graveyard::Bury(Component* component) {
    components.push_back(component);
}

void Graveyard::Bury(SceneObject* object) {
    objects.push_back(object);
}

void Graveyard::Clear() {
    // What is buried meanwhile, by a destructor or by a sequence that goes on, has its own turn.
    while (!components.empty() || !objects.empty()) {
        const std::vector<Component*> freedComponents = std::exchange(components, {});
        const std::vector<SceneObject*> freedObjects = std::exchange(objects, {});
        Sequences::DropOrphans();
        ComponentCallbacks::DropDestroyed();
        for (Component* component : freedComponents)
            delete component;
        for (SceneObject* object : freedObjects)
            delete object;
    }
}
