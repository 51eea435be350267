#pragma once

#include "narrative/records/NarrativeRecord.h"

#include <map>
#include <string>
#include <vector>

// All records of a story by their kinds, apart from those that the game plays with.
class ExportedRecords {
public:
    std::vector<Ref<NarrativeRecord>>& Of(const RecordKind& kind) { return records[&kind]; }

    // "BillData"
    static std::string FileNameOf(const RecordKind& kind);
    // Conditional instructions stand as the game tests them: the highest priority first.
    void Arrange();

    // The names of the files whose records differ.
    std::vector<std::string> DifferencesTo(ExportedRecords& other);

private:
    std::map<const RecordKind*, std::vector<Ref<NarrativeRecord>>> records;
};
