#pragma once

#include "narrative/GameFlowAction.h"
#include "platform/scene/Event.h"
#include "platform/scene/Ref.h"

#include <string>
#include <string_view>
#include <vector>

struct AppBundleProperties;
struct RecordKind;

#define RECORD(Type, getter, whose) class Type;
#define RANKED_RECORD(Type, getter, rank) class Type;
#include "narrative/records/RecordTable.inc"
#undef RECORD
#undef RANKED_RECORD

// All records of the story, and the story pack that is played now.
//
// The records are read anew at every scene load: one that was kept from before says what was, not what is.
// A getter with the name of its type hides that type in here, which is then written with :: in front.
class ArticyDataManager {
public:
    // Reads all records and takes the scene's story pack for the current one. Call it once the database and
    // the save stand in the dialogue runtime. Fails with std::runtime_error at a record that can't be read:
    // its kind and those after it then keep their earlier records.
    static void Initialize(const std::string& sceneName);

    static Ref<::StoryPackData> CurrentStoryPackData();
    static void SetCurrentStoryPackData(Ref<::StoryPackData> storyPack);
    static Event<Ref<::StoryPackData>> onCurrentStoryPackChanged;

    // Whether a record belongs to a bundle of this build and to the current story pack.
    static bool IsDataAvailable(const AppBundleProperties& properties);
    // The sets whose variables go into saves.
    static std::vector<std::string> GetIncludedVariableSetNames();

    // Runs the rules that are due at this moment, the highest priority first.
    static void EvaluateConditionalInstructions(GameFlowAction action, int turnNo, int stepNo);
    static void EvaluateConditionalInstruction(const Ref<::ConditionalInstructionData>& rule);
    static void EvaluateConditionalInstruction(const std::string& nameInDatabase);

    // At the end of a story: what the story packs share starts afresh.
    static void ResetSharedData();

    // Every kind of record, in the order in which they are read.
    static const std::vector<const RecordKind*>& RecordKinds();
    // Only the stories that such a record names have it.
    static bool BelongsToStories(const RecordKind& kind);

    // The record of that name among those that its kind's getter hands out, or none.
    template <typename Record>
    static Ref<Record> Find(std::string_view nameInDatabase);

    // --- Records of the current story pack, or of all of them while none is current; of some kinds always
    // all. A list changes with the next scene and with the current story pack: keep a copy where either may
    // happen, or where a script may run.
#define RECORD(Type, getter, whose) static const std::vector<Ref<::Type>>& getter();
#define RANKED_RECORD(Type, getter, rank) static std::vector<Ref<::Type>> getter();
#include "narrative/records/RecordTable.inc"
#undef RECORD
#undef RANKED_RECORD

    // --- Records of all story packs.

    static const std::vector<Ref<::BillData>>& AllBillsData();
    static const std::vector<Ref<::DecisionData>>& AllDecisionsData();
    static const std::vector<Ref<::ConversationData>>& AllConversationsData();
    static const std::vector<Ref<::WarFragmentData>>& AllWarFragmentsData();
};
