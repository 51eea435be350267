#include "platform/cloud/CloudChanges.h"

#include <algorithm>

namespace {

const std::string earnedKey = "earned"; // among the documents: the summed number by where it was earned
constexpr long long mostInOnePlace = 1'000'000'000;

const CloudDocument& Find(const CloudDocument& object, const std::string& key) {
    static const CloudDocument none;
    const auto found = object.find(key);
    return found == object.end() ? none : *found;
}

// A server may give anything.
long long NumberIn(const CloudDocument& value) {
    return value.is_number_integer() ? std::clamp(value.get<long long>(), -mostInOnePlace, mostInOnePlace)
                                     : 0;
}

long long EarnedIn(const CloudDocument& documents, const CloudDevice::Rules& rules) {
    long long sum = rules.start;
    for (const CloudDocument& points : Find(documents, earnedKey))
        sum += NumberIn(points);
    return sum;
}

// None where the number isn't there yet.
CloudDocument* FindSum(CloudDocument& documents, const CloudDevice::Rules& rules) {
    for (CloudDocument& document : documents)
        if (const auto found = document.find(rules.summedKey); found != document.end())
            return &*found;
    return nullptr;
}

void ApplyAll(const CloudDocument& before, const CloudDocument& here, CloudDocument& newer,
              const CloudDevice::Rules& rules) {
    for (const auto& [key, value] : here.items()) {
        const CloudDocument& old = Find(before, key);
        if (old == value || key == earnedKey || (key == rules.summedKey && newer.contains(key)))
            continue;
        if (key != rules.wholeDocument && value.is_object() && Find(newer, key).is_object())
            ApplyAll(old, value, newer[key], rules);
        else
            newer[key] = value;
    }
    for (const auto& [key, value] : before.items())
        if (!here.contains(key) && key != earnedKey)
            newer.erase(key);
}

void CompleteAll(CloudDocument& document, const CloudDocument& other, const CloudDevice::Rules& rules) {
    for (const auto& [key, value] : other.items()) {
        if (key == earnedKey)
            continue;
        if (!document.contains(key))
            document[key] = value;
        else if (value == true && std::ranges::find(rules.lastingKeys, key) != rules.lastingKeys.end())
            document[key] = true;
        else if (value.is_object() && document[key].is_object())
            CompleteAll(document[key], value, rules);
    }
}

} // namespace

void CloudChanges::Apply(const CloudDocument& before, const CloudDocument& here, CloudDocument& newer,
                         const CloudDevice::Rules& rules, const std::string& sharedPlace) {
    ApplyAll(before, here, newer, rules);
    bool hasEarned = false;
    for (const auto& [place, value] : Find(here, earnedKey).items()) {
        const long long points = NumberIn(value);
        const long long old = NumberIn(Find(Find(before, earnedKey), place));
        if (points == old)
            continue;
        hasEarned = true;
        CloudDocument& known = newer[earnedKey][place];
        if (place == sharedPlace || points < old)
            known = NumberIn(known) + points - old;
        else
            known = known.is_null() ? points : std::max(NumberIn(known), points);
    }
    CloudDocument* sum = FindSum(newer, rules);
    if (hasEarned && sum)
        *sum = std::clamp(EarnedIn(newer, rules), 0LL, std::max(0LL, rules.maximum));
}

void CloudChanges::Complete(CloudDocument& documents, const CloudDocument& others,
                            const CloudDevice::Rules& rules) {
    CompleteAll(documents, others, rules);
    for (const auto& [place, value] : Find(others, earnedKey).items()) {
        CloudDocument& known = documents[earnedKey][place];
        known = known.is_null() ? NumberIn(value) : std::max(NumberIn(known), NumberIn(value));
    }
    if (CloudDocument* sum = FindSum(documents, rules)) {
        const long long number = NumberIn(*sum);
        *sum = std::clamp(EarnedIn(documents, rules), number, std::max(number, rules.maximum));
    }
}

void CloudChanges::Count(CloudDocument& documents, const std::string& place,
                         const CloudDevice::Rules& rules) {
    const CloudDocument* sum = FindSum(documents, rules);
    const long long uncounted = sum ? NumberIn(*sum) - EarnedIn(documents, rules) : 0;
    if (uncounted == 0)
        return;
    CloudDocument& points = documents[earnedKey][place];
    points = NumberIn(points) + uncounted;
}
