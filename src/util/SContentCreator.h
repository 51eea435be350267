#pragma once

#include "platform/scene/SceneObject.h"

#include <cstddef>
#include <ranges>
#include <type_traits>
#include <vector>

// Makes the rows of on-screen lists as copies of a template, and keeps those that a list gives back, hidden
// under their holder, for its next filling. A list that is emptied and filled anew gives each row its old
// place: what hasn't changed in it needn't be laid out or unpacked again.
class SContentCreator {
public:
    template <typename T>
    static T& GetInstance(const T& itemTemplate, SceneObject& parent, std::vector<Ref<T>>& contentList) {
        SceneObject* idle = TakeIdle(parent);
        T* item = idle ? idle->Get<T>() : nullptr;
        if (!item)
            item = CreateInstance(itemTemplate.Object(), parent).template Get<T>();
        item->Object().SetSiblingIndex(-1);
        item->Object().SetActive(true);
        contentList.push_back(item);
        return *item;
    }

    template <typename T>
    static void RemoveOrDestroyInstance(const Ref<std::type_identity_t<T>>& instance, SceneObject& parent,
                                        std::vector<Ref<T>>& contentList, bool destroy = false) {
        if (!instance)
            return;
        const Ref<T> kept = instance; // the argument may stand in the list
        std::erase(contentList, kept);
        GiveBack(kept->Object(), parent, destroy);
    }

    template <typename T>
    static void RemoveAllInstances(SceneObject& parent, std::vector<Ref<T>>& contentList,
                                   bool destroy = false) {
        for (const Ref<T>& item : std::views::reverse(contentList)) // the one given back last comes first
            if (item)
                GiveBack(item->Object(), parent, destroy);
        contentList.clear();
    }

    // Makes the list as long as its content, whose rows are then filled anew: what is shown hardly changes
    // from one filling to the next.
    template <typename T>
    static void SetCount(std::size_t count, const T& itemTemplate, SceneObject& parent,
                         std::vector<Ref<T>>& contentList) {
        while (contentList.size() > count)
            RemoveOrDestroyInstance(contentList.back(), parent, contentList);
        while (contentList.size() < count)
            GetInstance(itemTemplate, parent, contentList);
    }

private:
    static SceneObject& CreateInstance(const SceneObject& itemTemplate, SceneObject& parent);
    static SceneObject* TakeIdle(SceneObject& parent);
    static void GiveBack(SceneObject& item, SceneObject& parent, bool destroy);
};
