#pragma once

#include <algorithm>
#include <utility>
#include <vector>

// What callers do with lists again and again.
class ListExtensions {
public:
    // Changed copies; the given list stays as it is.
    template <typename T>
    static std::vector<T> AddAndReturn(std::vector<T> list, T item) {
        list.push_back(std::move(item));
        return list;
    }
    template <typename T>
    static std::vector<T> RemoveAndReturn(std::vector<T> list, const T& item) {
        const auto found = std::find(list.begin(), list.end(), item);
        if (found != list.end())
            list.erase(found);
        return list;
    }
};
