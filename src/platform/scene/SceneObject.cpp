/*
 * Keeps the scene tree and the active state derived from it. A live object sits in one list, its
 * parent's children or one of the two root lists of Scenes, and leaves it before its parent
 * changes. Awaken, SetActive, SetParent and Survive end in RefreshActive, which carries the
 * derived flag down and runs component callbacks. Destroy unlinks and ends a subtree at once; the
 * destructor frees it later.
 */
#include "platform/scene/SceneObject.h"

#include "platform/scene/ComponentCallbacks.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Transform.h"

#include <algorithm>

namespace {

unsigned lastId = 0;

// Places the object in the list; an index past the end, or a negative one, puts it last.
void Insert(std::vector<SceneObject*>& siblings, SceneObject* object, int index) {
    const int count = static_cast<int>(siblings.size());
    siblings.insert(siblings.begin() + (index < 0 || index > count ? count : index), object);
}

} // namespace

void SceneObject::TellParent() const {
    if (parent && parent->transform)
        parent->transform->OnChildrenChanged();
}

SceneObject::SceneObject(std::string_view name) : name(name), id(++lastId) {
    components.reserve(2); // most have a transform and one more
}

SceneObject::~SceneObject() {
    for (Component* component : components)
        delete component;
    for (SceneObject* child : children)
        delete child;
}

SceneObject& SceneObject::Create(std::string_view name, SceneObject* parent) {
    SceneObject& object = CreateAsleep(name, parent);
    object.Awaken();
    return object;
}

SceneObject& SceneObject::CreateAsleep(std::string_view name, SceneObject* parent) {
    auto* object = new SceneObject(name);
    object->isAsleep = true;
    object->parent = parent;
    object->Siblings().push_back(object);
    object->TellParent();
    return *object;
}

void SceneObject::Awaken() {
    isAsleep = false;
    RefreshActive();
}

std::vector<SceneObject*>& SceneObject::Siblings() const {
    if (parent)
        return parent->children;
    return isSurviving ? Scenes::SurvivingRoots() : Scenes::SceneRoots();
}

void SceneObject::SetActive(bool shouldBeActive) {
    if (isActive == shouldBeActive || isDestroyed)
        return;
    isActive = shouldBeActive;
    TellParent();
    RefreshActive();
}

void SceneObject::SetParent(SceneObject* newParent, int siblingIndex) {
    // IsBelow also holds for the object itself, so this refuses a cycle, on which the walks up the
    // parents would never end.
    if (isDestroyed || (newParent && (newParent->isDestroyed || newParent->IsBelow(*this))))
        return;
    std::erase(Siblings(), this);
    TellParent();
    parent = newParent;
    // The index counts without this object: moving A to 1 in A, B, C first leaves B, C and then
    // gives B, A, C.
    Insert(Siblings(), this, siblingIndex);
    TellParent();
    RefreshActive();
}

int SceneObject::SiblingIndex() const {
    const std::vector<SceneObject*>& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    if (isDestroyed)
        return;
    std::erase(Siblings(), this);
    Insert(Siblings(), this, index);
    TellParent();
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* at = this; at; at = at->parent)
        if (at == &ancestor)
            return true;
    return false;
}

SceneObject* SceneObject::Find(std::string_view path) const {
    const std::size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* child : children) {
        if (child->name != first)
            continue;
        if (slash == std::string_view::npos)
            return child;
        if (SceneObject* found = child->Find(path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

std::string SceneObject::Path() const {
    return parent ? parent->Path() + "/" + name : name;
}

void SceneObject::Destroy() {
    if (isDestroyed)
        return;
    // Only the top of the subtree is unlinked and buried. Its children stay in their lists,
    // flagged by End, so Destroy on one of them does nothing and the destructor frees it.
    std::erase(Siblings(), this);
    TellParent();
    End();
    Graveyard::Bury(this);
}

void SceneObject::End() {
    // Both flags change before any callback, so a component that a callback attaches here is only
    // stored, not created.
    isDestroyed = true;
    isActiveInTree = false;
    // Callbacks may add and remove beside them, so both lists are walked by index.
    for (std::size_t i = 0; i < components.size(); ++i)
        if (!components[i]->IsDestroyed())
            components[i]->End();
    for (std::size_t i = 0; i < children.size(); ++i)
        if (!children[i]->isDestroyed)
            children[i]->End();
    Die();
}

void SceneObject::Survive() {
    if (isDestroyed || (isSurviving && !parent))
        return;
    // Has to come before the two fields change, since Siblings picks the list by them.
    std::erase(Siblings(), this);
    TellParent();
    parent = nullptr;
    isSurviving = true;
    Siblings().push_back(this);
    RefreshActive();
}

bool SceneObject::IsSurviving() const {
    // Only the flag of the root counts, so a survivor put below a scene object goes with that
    // scene.
    return parent ? parent->IsSurviving() : isSurviving;
}

::Transform& SceneObject::Transform() {
    if (!transform)
        Attach(MakeTransform());
    return *transform;
}

std::unique_ptr<::Transform> SceneObject::MakeTransform() const {
    for (const Component* component : components)
        if (std::unique_ptr<::Transform> needed = component->MakeTransform())
            return needed;
    // Transform() makes the parent's own where it is missing, so one call can give transforms to a
    // whole chain of ancestors.
    return parent ? parent->Transform().MakeForChild() : std::make_unique<::Transform>();
}

void SceneObject::Attach(std::unique_ptr<Component> added) {
    Component* component = added.release();
    component->object = this;
    components.push_back(component);
    if (::Transform* place = component->AsTransform())
        transform = place;
    // On an inactive object the component waits for RefreshActive; on an active one it is created
    // and switched right away, when Get can already find it.
    if (!isActiveInTree)
        return;
    ComponentCallbacks::CallCreated(*component);
    component->Switch();
}

void SceneObject::Detach(Component& component) {
    std::erase(components, &component);
    if (transform == &component)
        transform = nullptr;
}

void SceneObject::RefreshActive() {
    std::vector<Component*> changed;
    // The flags of the whole subtree are settled and the components collected first, as callbacks
    // may change the tree during the loops. A component destroyed or switched off by an earlier
    // callback is not created.
    CollectActiveChanges(!parent || parent->isActiveInTree, changed);
    // All are created before the first is switched on: they may look for each other.
    for (Component* component : changed)
        if (!component->isCreated && !component->isDestroyed && component->object->isActiveInTree)
            ComponentCallbacks::CallCreated(*component);
    for (Component* component : changed)
        component->Switch();
}

void SceneObject::CollectActiveChanges(bool isParentActive, std::vector<Component*>& changed) {
    const bool shouldBeActive = isActive && !isAsleep && isParentActive && !isDestroyed;
    // From above, the children depend on this flag alone, so where it stays the same nothing below
    // can change. If the parent comes on but this object's own flag is off, the walk ends here.
    if (shouldBeActive == isActiveInTree)
        return;
    isActiveInTree = shouldBeActive;
    changed.insert(changed.end(), components.begin(), components.end());
    for (SceneObject* child : children)
        child->CollectActiveChanges(isActiveInTree, changed);
}
