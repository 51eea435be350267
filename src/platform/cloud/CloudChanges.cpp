#include "platform/cloud/CloudChanges.h"

#include <algorithm>

namespace {

const CloudDocument& Find(const CloudDocument& object, const std::string& key) {
    static const CloudDocument none;
    const auto found = object.find(key);
    return found == object.end() ? none : *found;
}

long long NumberIn(const CloudDocument& value) {
    return value.is_number_integer() ? value.get<long long>() : 0;
}

CloudDocument Sum(const CloudDocument& before, const CloudDocument& here, const CloudDocument& newer,
                  long long maximum) {
    return std::clamp(NumberIn(newer) + NumberIn(here) - NumberIn(before), 0LL, std::max(0LL, maximum));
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

void CloudChanges::Restore(const CloudDocument& earlier, CloudDocument& newer,
                           const CloudDevice::Rules& rules) {
    for (const auto& [key, value] : earlier.items()) {
        if (!newer.contains(key))
            newer[key] = value;
        else if (key == rules.summedKey)
            newer[key] = std::max(NumberIn(newer[key]), NumberIn(value));
        else if (value.is_object() && newer[key].is_object())
            Restore(value, newer[key], rules);
    }
}
