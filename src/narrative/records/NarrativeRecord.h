#pragma once

#include "narrative/records/RecordField.h"
#include "platform/scene/Ref.h"

#include <cmath>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

class DialogueValue;
class NarrativeRecord;

// One block of a record, with its table.
struct RecordBlock {
    std::string_view className;
    const FieldTable* fields;
    void* (*locate)(NarrativeRecord& record);
};

// What makes an actor of the database a record of some kind, and what the record then holds.
struct RecordKind {
    std::string_view marker; // an actor with a field of this title is one, whatever the field holds
    Ref<NarrativeRecord> (*create)();
    std::vector<RecordBlock> blocks;
    TextMeaning nameMeaning{}; // what else has the record's name
};

// An entity of the story, read from an actor of the database.
//
// A record holds what its fields held when the database was loaded. Setters change the live story, the save
// and the record together; whatever else changes a field is seen at the next load.
class NarrativeRecord : public Referable {
public:
    std::string id;             // in the tool that the story is written with
    std::string nameInDatabase; // records and saves refer to each other by it
    std::string path;           // in the writing tool's project; known to the exports only
    bool isWIP = false;
    std::string notes;

    // Fails with std::runtime_error, which names the field and what it holds.
    void Read(const RecordKind& kind, std::string actor);

    const RecordKind& Kind() const { return *recordKind; }

protected:
    // Everything is read: the place to look whether it fits together.
    virtual void OnRead() {}

    template <auto Member>
    static RecordBlock Block() {
        using Traits = MemberTraits<Member>;
        return {NameOfType<typename Traits::Value>(), &Traits::Value::table,
                [](NarrativeRecord& record) -> void* {
                    return &(static_cast<typename Traits::Owner&>(record).*Member);
                }};
    }

    template <typename Record>
    static Ref<NarrativeRecord> New() {
        return MakeShared<Record>();
    }

    // Keeps a value of one of the blocks, writes it into the database's field and reports it for saving.
    // A number without an end can't be read back, so the value before stays.
    template <typename Value>
    void Store(Value& member, std::type_identity_t<Value> value) {
        if constexpr (std::is_same_v<Value, double>)
            if (!std::isfinite(value))
                return ReportEndless(FieldOf(&member));
        member = std::move(value);
        WriteBack(FieldOf(&member), &member);
    }
    // The same for what only tells whether the player has read or looked at it.
    void StoreReading(bool& member, bool value);
    void WriteField(const std::string& title, const DialogueValue& value);
    const RecordField& FieldOf(const void* member);

    // What a variable switches on is on as long as it names none.
    static bool IsSwitchedOn(const std::string& variable);

private:
    void WriteBack(const RecordField& field, const void* member);
    void ReportEndless(const RecordField& field) const;

    const RecordKind* recordKind = nullptr;
};
