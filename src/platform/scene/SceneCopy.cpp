#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"

#include <stdexcept>

SceneObject& SceneObject::Copy(SceneObject* newParent) const {
    CopyMap copies;
    SceneObject& copy = CreateAsleep(name, newParent);
    CopyTreeTo(copy, copies);
    CopyFields(copies);
    copy.Awaken();
    return copy;
}

void SceneObject::CopyTreeTo(SceneObject& copy, CopyMap& copies) const {
    copy.layer = layer;
    copies.emplace(this, &copy);
    for (const Component* component : components) {
        const ComponentType* type = ComponentType::Of(*component);
        if (!type)
            throw std::logic_error(Path() +
                                   " can't be copied: the class of one of its components is not registered.");
        std::unique_ptr<Component> made = type->create();
        copies.emplace(component, made.get());
        copy.Attach(std::move(made));
    }
    for (const SceneObject* child : children) {
        SceneObject& copiedChild = Create(child->name, &copy);
        copiedChild.SetActive(child->isActive);
        child->CopyTreeTo(copiedChild, copies);
    }
}

void SceneObject::CopyFields(const CopyMap& copies) const {
    for (Component* component : components) {
        auto* copy = static_cast<Component*>(copies.at(component));
        for (const auto& field : ComponentType::Of(*component)->describe().fields)
            field->Copy(component, copy, copies);
    }
    for (const Wiring& wiring : wirings) {
        if (!wiring.source) // destroyed since
            continue;
        Wiring copied = wiring;
        copied.source = static_cast<Component*>(copies.at(wiring.source.Get()));
        if (const auto inside = copies.find(wiring.target.Get()); inside != copies.end())
            copied.target = static_cast<Component*>(inside->second);
        copied.Connect();
        copied.source->Object().wirings.push_back(copied);
    }
    for (const SceneObject* child : children)
        child->CopyFields(copies);
}
