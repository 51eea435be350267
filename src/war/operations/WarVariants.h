#pragma once

#include "narrative/scripting/ArticyLuaHelper.h"

#include <algorithm>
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
