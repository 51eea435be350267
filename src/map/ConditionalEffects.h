#pragma once

#include <functional>
#include <string>
#include <vector>

// Status effects that come and go with the story by themselves: groups of pairs, each an effect and the
// condition on which it holds.
class ConditionalEffects {
public:
    using Set = std::function<void(const std::string& effectName, bool isOn)>;

    // Pair by pair: a later one of the same effect has the last word.
    static void Evaluate(const std::vector<std::string>& groupNames, const Set& set);
};
