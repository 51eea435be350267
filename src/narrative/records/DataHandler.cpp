#include "narrative/records/DataHandler.h"

#include "narrative/records/FieldReader.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "util/Log.h"

#include <algorithm>

std::vector<DataHandler::EntityPath> DataHandler::entityPaths;

DataHandler::MarkedActors::MarkedActors() {
    for (const DialogueActor* actor : DialogueState::GetActors())
        for (const DialogueField& field : actor->fields) {
            if (!field.title.starts_with("Is"))
                continue;
            Actors& marked = actors[field.title];
            if (marked.empty() || marked.back() != actor)
                marked.push_back(actor);
        }
}

const DataHandler::Actors& DataHandler::MarkedActors::Of(const RecordKind& kind) const {
    static const Actors none;
    const auto found = actors.find(kind.marker);
    return found == actors.end() ? none : found->second;
}

DataHandler::Actors DataHandler::FindActors(const RecordKind& kind) {
    Actors marked;
    for (const DialogueActor* actor : DialogueState::GetActors())
        if (actor->FindField(kind.marker))
            marked.push_back(actor);
    return marked;
}

std::vector<Ref<NarrativeRecord>> DataHandler::GetData(const RecordKind& kind) {
    std::vector<Ref<NarrativeRecord>> records;
    for (const DialogueActor* actor : FindActors(kind))
        records.push_back(Read(kind, *actor));
    return records;
}

// What a save has changed and can't be read gives way to what the story has.
static bool TakeBack(const DialogueActor& actor, const UnreadableField& failure) {
    Log::Error(failure.what());
    return DialogueState::ResetField(actor.name, failure.title) || DialogueState::ResetFields(actor.name);
}

Ref<NarrativeRecord> DataHandler::Read(const RecordKind& kind, const DialogueActor& actor) {
    while (true) {
        const Ref<NarrativeRecord> record = kind.create();
        Identify(*record, actor);
        try {
            record->Read(kind, std::string(actor.name));
            return record;
        } catch (const UnreadableField& failure) {
            if (!TakeBack(actor, failure))
                throw;
        }
    }
}

void DataHandler::Identify(NarrativeRecord& record, const DialogueActor& actor) {
    const DialogueField* id = actor.FindField("Articy Id");
    record.id = id ? id->text : actor.name; // links and exports need one
    const auto place = std::find_if(entityPaths.begin(), entityPaths.end(),
                                    [&](const EntityPath& entity) { return entity.id == record.id; });
    if (place != entityPaths.end())
        record.path = place->path;
}
