#pragma once

#include <nlohmann/json.hpp>

class NarrativeRecord;
struct RecordKind;

using Json = nlohmann::ordered_json;

// A record as a JSON object, block by block as its tables say, and back.
class RecordJson {
public:
    static Json Write(const RecordKind& kind, NarrativeRecord& record);
    // Members that are missing keep their values, unknown ones are ignored.
    static void Read(const RecordKind& kind, const Json& object, NarrativeRecord& record);
};
