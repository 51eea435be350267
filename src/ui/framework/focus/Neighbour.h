#pragma once

#include "platform/scene/Ref.h"

#include <algorithm>
#include <vector>

// What lies one step on, or back, in a list that goes round and holds something. Who isn't in it stands
// before its first one.
template <typename T>
Ref<T> NeighbourOf(const Ref<T>& current, const std::vector<Ref<T>>& list, int step) {
    const int count = static_cast<int>(list.size());
    const int place = static_cast<int>(std::ranges::find(list, current) - list.begin());
    return list[static_cast<std::size_t>(((place < count ? place : -1) + step + count) % count)];
}
