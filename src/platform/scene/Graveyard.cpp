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
    // What a destructor buries in its turn is freed as well.
    while (!components.empty() || !objects.empty()) {
        Sequences::DropOrphans();
        ComponentCallbacks::DropDestroyed();
        for (Component* component : std::exchange(components, {}))
            delete component;
        for (SceneObject* object : std::exchange(objects, {}))
            delete object;
    }
}
