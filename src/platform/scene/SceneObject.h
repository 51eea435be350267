#pragma once

#include "platform/scene/ComponentCast.h"
#include "platform/scene/Wiring.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A named node of the scene tree: ordered children, an own active flag and a derived one, and components.
class SceneObject : public Referable {
public:
    // Objects without a parent are roots of the loaded scene.
    static SceneObject& Create(std::string_view name, SceneObject* parent = nullptr);
    // Nothing on it or below it runs until Awaken: a scene is built whole first.
    static SceneObject& CreateAsleep(std::string_view name, SceneObject* parent = nullptr);
    void Awaken();

    ~SceneObject() override;

    const std::string& Name() const { return name; }
    void SetName(std::string_view newName) { name = newName; }
    unsigned Id() const { return id; } // never used twice in a run

    void SetActive(bool isActive);
    bool IsActive() const { return isActive; }             // its own flag
    bool IsActiveInTree() const { return isActiveInTree; } // and that of all above it

    SceneObject* Parent() const { return parent; }
    const std::vector<SceneObject*>& Children() const { return children; }
    // An index past the end, or none, puts it last.
    void SetParent(SceneObject* newParent, int siblingIndex = -1);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    bool IsBelow(const SceneObject& ancestor) const; // also true for the ancestor itself

    // A path of names from here, "Header/Title"; inactive objects are found too.
    SceneObject* Find(std::string_view path) const;
    // "Canvas/Bill Panel/Title"
    std::string Path() const;

    // Removed from handles, searches and its parent at once; the memory goes at the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return isDestroyed; }
    // Detaches it to the top and keeps it over scene loads.
    void Survive();
    bool IsSurviving() const;

    // A copy of the subtree with all described fields; references inside it point into the copy. Active
    // unless said otherwise.
    SceneObject& Copy(SceneObject* newParent) const;

    // Made when it is first asked for, so Get<Transform>() may find none.
    ::Transform& Transform();

    int Layer() const { return layer; } // for rays
    void SetLayer(int newLayer) { layer = newLayer; }

    template <typename T>
    T& Add() {
        auto made = std::make_unique<T>();
        T& component = *made;
        Attach(std::move(made));
        return component;
    }
    void Add(std::unique_ptr<Component> component) { Attach(std::move(component)); }

    const std::vector<Component*>& Components() const { return components; }

    template <typename T>
    T* Get() const {
        for (Component* component : components)
            if (T* found = ComponentCast<T>(component))
                return found;
        return nullptr;
    }
    // On this object or the nearest one above it.
    template <typename T>
    T* GetInParents() const {
        for (const SceneObject* at = this; at; at = at->parent)
            if (T* found = at->Get<T>())
                return found;
        return nullptr;
    }
    // On this object and below it, in tree order, inactive ones included.
    template <typename T>
    std::vector<T*> GetInChildren() const {
        std::vector<T*> found;
        CollectBelow(found);
        return found;
    }

private:
    friend class Component;
    friend class Scenes;
    friend class SceneFileReader;

    explicit SceneObject(std::string_view name);

    void Attach(std::unique_ptr<Component> component);
    void Detach(Component& component);
    std::unique_ptr<::Transform> MakeTransform() const;
    void TellParent() const;
    std::vector<SceneObject*>& Siblings() const;
    // Takes the flag of the parent over, here and below.
    void RefreshActive();
    void CollectActiveChanges(bool isParentActive, std::vector<Component*>& changed);
    void End();
    void CopyTreeTo(SceneObject& copy, CopyMap& copies) const;
    void CopyFields(const CopyMap& copies) const;

    template <typename T>
    void CollectHere(std::vector<T*>& found) const {
        for (Component* component : components)
            if (T* match = ComponentCast<T>(component))
                found.push_back(match);
    }
    template <typename T>
    void CollectBelow(std::vector<T*>& found) const {
        CollectHere(found);
        for (const SceneObject* child : children)
            child->CollectBelow(found);
    }

    std::string name;
    unsigned id;
    int layer = 0;
    bool isActive = true;
    bool isActiveInTree = false;
    bool isAsleep = false;
    bool isSurviving = false;
    bool isDestroyed = false;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<Component*> components;
    ::Transform* transform = nullptr;
    std::vector<Wiring> wirings;
};

// Asked for at every step up the tree: it is known without a search.
template <>
inline ::Transform* SceneObject::Get<::Transform>() const {
    return transform;
}
