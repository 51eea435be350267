#pragma once

#include "narrative/records/NarrativeRecord.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct DialogueActor;

// Reads the records of a kind from the database that the dialogue runtime holds.
class DataHandler {
public:
    using Actors = std::vector<const DialogueActor*>;

    // The actors by the titles of their fields that may be a kind's marker. Walks all of them once, for a
    // load that reads many kinds.
    class MarkedActors {
    public:
        MarkedActors();
        const Actors& Of(const RecordKind& kind) const;

    private:
        std::unordered_map<std::string_view, Actors> actors;
    };

    // Where an entity stands in the writing tool's project.
    struct EntityPath {
        std::string id;
        std::string path;
    };
    // Filled by the tools that export the database.
    static std::vector<EntityPath> entityPaths;

    // One record for each actor with the kind's marker, in the order of the database.
    static std::vector<Ref<NarrativeRecord>> GetData(const RecordKind& kind);
    template <typename Record>
    static std::vector<Ref<Record>> GetData() {
        return GetData<Record>(FindActors(Record::kind));
    }
    template <typename Record>
    static std::vector<Ref<Record>> GetData(const Actors& actors) {
        std::vector<Ref<Record>> records;
        records.reserve(actors.size());
        for (const DialogueActor* actor : actors)
            records.push_back(RefCast<Record>(Read(Record::kind, *actor)));
        return records;
    }

private:
    static Actors FindActors(const RecordKind& kind);
    static Ref<NarrativeRecord> Read(const RecordKind& kind, const DialogueActor& actor);
    static void Identify(NarrativeRecord& record, const DialogueActor& actor);
};
