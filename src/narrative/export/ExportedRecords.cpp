/*
 * Names, orders and compares the record lists of an export. Comparison goes through the JSON form,
 * so two records are equal when they would be written alike.
 */
#include "narrative/export/ExportedRecords.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/export/RecordJson.h"
#include "narrative/records/flow/ConditionalInstructionData.h"

#include <algorithm>

// Cuts the leading "Is" off the marker: "IsCompassConfiguration" becomes
// "CompassConfigurationData".
std::string ExportedRecords::FileNameOf(const RecordKind& kind) {
    return std::string(kind.marker.substr(2)) + "Data";
}

void ExportedRecords::Arrange() {
    std::vector<Ref<NarrativeRecord>>& rules = Of(ConditionalInstructionData::kind);
    const auto priority = [](const Ref<NarrativeRecord>& rule) {
        return RefCast<ConditionalInstructionData>(rule)->conditionalInstructionProperties.priority;
    };
    // Stable, so rules of equal priority keep their order: priorities 1, 5, 5 become 5, 5, 1 with
    // the two fives as they stood.
    std::stable_sort(rules.begin(), rules.end(),
                     [&](const auto& a, const auto& b) { return priority(a) > priority(b); });
}

std::vector<std::string> ExportedRecords::DifferencesTo(ExportedRecords& other) {
    std::vector<std::string> different;
    // Both ends are given to std::equal, so a longer list differs too, and so does the same list
    // in another order.
    for (const RecordKind* kind : ArticyDataManager::RecordKinds())
        if (!std::equal(Of(*kind).begin(), Of(*kind).end(), other.Of(*kind).begin(), other.Of(*kind).end(),
                        [&](const auto& a, const auto& b) {
                            return RecordJson::Write(*kind, *a) == RecordJson::Write(*kind, *b);
                        }))
            different.push_back(FileNameOf(*kind));
    return different;
}
