#pragma once

#include "core/util/SContentCreator.h"

#include <cstddef>
#include <vector>

// Makes a list of copies of a template as long as its content. Those that it has already are filled anew:
// what is shown hardly changes from one filling to the next, and making a copy costs much more.
class ListLength {
public:
    template <typename T>
    static void Match(std::size_t length, const T& itemTemplate, SceneObject& holder,
                      std::vector<Ref<T>>& items) {
        while (items.size() > length)
            SContentCreator::RemoveOrDestroyInstance(items.back(), holder, items);
        while (items.size() < length)
            SContentCreator::GetInstance(itemTemplate, holder, items);
    }
};
