#include "platform/cloud/CloudChanges.h"

#include <algorithm>

namespace {

const CloudDocument& Find(const CloudDocument& object, const std::string& key) {
    static const CloudDocument none;
    const auto found = object.find(key);
    return found == object.end() ? none : *found;
}

CloudDocument Sum(const CloudDocument& before, const CloudDocument& here, const CloudDocument& newer,
                  long long maximum) {
    const auto number = [](const CloudDocument& value) {
        return value.is_number_integer() ? value.get<long long>() : 0;
    };
    return std::clamp(number(newer) + number(here) - number(before), 0LL, std::max(0LL, maximum));
}

} // namespace

void CloudChanges::Apply(const CloudDocument& before, const CloudDocument& here, CloudDocument& newer,
                         const CloudDevice::Rules& rules) {
    for (const auto& [key, value] : here.items()) {
        const CloudDocument& old = Find(before, key);
        if (old == value)
            continue;
        if (key == rules.summedKey)
            newer[key] = Sum(old, value, Find(newer, key), rules.maximum);
        else if (key != rules.wholeDocument && value.is_object() && Find(newer, key).is_object())
            Apply(old, value, newer[key], rules);
        else
            newer[key] = value;
    }
    for (const auto& [key, value] : before.items())
        if (!here.contains(key))
            newer.erase(key);
}
