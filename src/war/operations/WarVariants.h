#pragma once

#include "narrative/scripting/ArticyLuaHelper.h"

#include <algorithm>
#include <string>
#include <vector>

// The lists of an operation's file have variants: the first whose condition holds counts, or none.
template <typename Variant>
const Variant* FirstOpen(const std::vector<Variant>& variants) {
    const auto open = std::ranges::find_if(
        variants, [](const Variant& variant) { return ArticyLuaHelper::IsTrue(variant.condition); });
    return open == variants.end() ? nullptr : &*open;
}

template <typename Variant>
auto OpenEvents(const std::vector<Variant>& variants) {
    const Variant* open = FirstOpen(variants);
    return open ? open->events : decltype(open->events)();
}

// The first open variant with the open overrides laid over it: an item with the same key is replaced, any
// other added. Where no variant is open, the first one as it stands.
template <typename Variant, typename Item>
std::vector<Item> Resolve(const std::vector<Variant>& variants, const std::vector<Variant>& overrides,
                          std::vector<Item> Variant::*items, std::string Item::*key) {
    const Variant* open = FirstOpen(variants);
    if (!open)
        return variants.empty() ? std::vector<Item>() : variants.front().*items;
    std::vector<Item> resolved = open->*items;
    for (const Variant& variant : overrides) {
        if (!ArticyLuaHelper::IsTrue(variant.condition))
            continue;
        for (const Item& item : variant.*items) {
            const auto known = std::ranges::find(resolved, item.*key, key);
            if (known == resolved.end())
                resolved.push_back(item);
            else
                *known = item;
        }
    }
    return resolved;
}
