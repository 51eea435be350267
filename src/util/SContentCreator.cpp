#include "util/SContentCreator.h"

#include "platform/scene/Texts.h"

#include <unordered_map>

namespace {

struct IdleItems {
    Ref<SceneObject> holder;
    std::vector<Ref<SceneObject>> items;
};

// By the holder's number: another holder may later lie at the same address.
std::unordered_map<unsigned, IdleItems> unusedInstances;

std::vector<Ref<SceneObject>>& IdleItemsOf(SceneObject& holder) {
    const auto known = unusedInstances.find(holder.Id());
    if (known != unusedInstances.end())
        return known->second.items;
    // Holders go with their scenes, and nobody says so here.
    std::erase_if(unusedInstances, [](const auto& entry) { return !entry.second.holder; });
    return unusedInstances.emplace(holder.Id(), IdleItems{&holder, {}}).first->second.items;
}

} // namespace

SceneObject& SContentCreator::CreateInstance(const SceneObject& itemTemplate, SceneObject& parent) {
    SceneObject& made = itemTemplate.Copy(&parent);
    std::string name = itemTemplate.Name();
    ReplaceAll(name, "(0)", "(" + std::to_string(parent.Children().size() - 1) + ")");
    made.SetName(name);
    return made;
}

SceneObject* SContentCreator::TakeIdle(SceneObject& parent) {
    std::vector<Ref<SceneObject>>& idle = IdleItemsOf(parent);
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
    IdleItemsOf(parent).push_back(&item);
}
