#include "platform/cloud/CloudChanges.h"

#include <algorithm>
#include <functional>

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

using Meeting = std::function<long long(long long, long long)>;

// Adds what is missing. Only the summed number takes something of both.
void Complete(CloudDocument& document, const CloudDocument& other, const CloudDevice::Rules& rules,
              const Meeting& meet) {
    for (const auto& [key, value] : other.items()) {
        if (!document.contains(key))
            document[key] = value;
        else if (key == rules.summedKey)
            document[key] = meet(NumberIn(document[key]), NumberIn(value));
        else if (value == true && std::ranges::find(rules.lastingKeys, key) != rules.lastingKeys.end())
            document[key] = true;
        else if (value.is_object() && document[key].is_object())
            Complete(document[key], value, rules, meet);
    }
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
    Complete(newer, earlier, rules,
             [](long long number, long long other) { return std::max(number, other); });
}

void CloudChanges::Join(const CloudDocument& guest, CloudDocument& account, const CloudDevice::Rules& rules) {
    Complete(account, guest, rules, [&rules](long long number, long long other) {
        const long long earned = std::max(0LL, other - rules.start);
        return std::min(number + earned, std::max(number, rules.maximum));
    });
}
