#include "core/util/SContentCreator.h"

#include "platform/scene/Texts.h"

#include <unordered_map>

namespace {

// By the holder's number: another holder may later lie at the same address.
std::unordered_map<unsigned, std::vector<Ref<SceneObject>>> unusedInstances;

} // namespace

SceneObject& SContentCreator::CreateInstance(const SceneObject& itemTemplate, SceneObject& parent) {
    SceneObject& made = itemTemplate.Copy(&parent);
    std::string name = itemTemplate.Name();
    ReplaceAll(name, "(0)", "(" + std::to_string(parent.Children().size() - 1) + ")");
    made.SetName(name);
    return made;
}

SceneObject* SContentCreator::TakeIdle(const SceneObject& parent) {
    std::vector<Ref<SceneObject>>& idle = unusedInstances[parent.Id()];
    while (!idle.empty()) {
        const Ref<SceneObject> item = idle.back();
        idle.pop_back();
        if (item)
            return item.Get();
    }
    return nullptr;
}

void SContentCreator::GiveBack(SceneObject& item, SceneObject& parent, bool destroy) {
    if (destroy) {
        item.Destroy();
        return;
    }
    item.SetActive(false);
    item.SetSiblingIndex(-1);
    unusedInstances[parent.Id()].push_back(&item);
}
