#include "platform/scene/Description.h"

#include <typeinfo>

namespace {

struct Registry {
    std::unordered_map<std::string_view, const ComponentType*> byName;
    std::unordered_map<std::type_index, ComponentType> byType;
};

Registry& Types() {
    static Registry registry;
    return registry;
}

} // namespace

void ComponentType::Register(const ComponentType& type, std::type_index index) {
    const ComponentType& kept = Types().byType.emplace(index, type).first->second;
    Types().byName.emplace(kept.name, &kept);
}

const ComponentType* ComponentType::Find(std::string_view name) {
    const auto found = Types().byName.find(name);
    return found == Types().byName.end() ? nullptr : found->second;
}

const ComponentType* ComponentType::Of(const Component& component) {
    const auto found = Types().byType.find(typeid(component));
    return found == Types().byType.end() ? nullptr : &found->second;
}

void ClassDescription::Add(std::unique_ptr<FieldDescription> field) {
    fields.push_back(std::move(field));
}

void ClassDescription::Add(std::unique_ptr<OperationDescription> operation) {
    operations.push_back(std::move(operation));
}

void ClassDescription::Add(std::unique_ptr<EventDescription> event) {
    events.push_back(std::move(event));
}

void Wiring::Connect() const {
    event->Wire(*source, target, call);
}
