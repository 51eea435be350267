#include "Limits.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryHost.h"
#include "narrative/records/NarrativeRecord.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <iterator>
#include <memory>
#include <string_view>
#include <vector>

namespace {

constexpr std::size_t actorCount = 6'000;

// Numbered fields are filled up to the third one, with texts that differ: steps must. Numbers can be read,
// and every enumeration has the first one.
void AddFields(std::vector<DialogueField>& fields, const RecordField& field) {
    for (const RecordField& column : field.columns)
        AddFields(fields, column);
    const bool isText = field.form == FieldForm::Text || field.form == FieldForm::TextList;
    const std::string_view number = field.form == FieldForm::Enumeration ? "0" : "12";
    constexpr std::string_view texts[] = {"So the winter never asked the minister.",
                                          "The treasury cannot border it.", "A president and paper for it."};
    for (std::size_t i = 0; i < std::min(field.titles.size(), std::size(texts)); ++i)
        fields.push_back({field.titles[i], isText ? texts[i] : number});
}

// Actors of every kind, with the fields that their records look for.
std::shared_ptr<const DialogueDatabase> MakeStory() {
    const auto story = std::make_shared<DialogueDatabase>();
    const std::vector<const RecordKind*>& kinds = ArticyDataManager::RecordKinds();
    for (std::size_t i = 0; i < actorCount; ++i) {
        const RecordKind& kind = *kinds[i % kinds.size()];
        DialogueActor& actor = story->actors.emplace_back();
        actor.name = story->Keep("Actor" + std::to_string(i));
        std::vector<DialogueField> fields{{kind.marker, "True"}};
        for (const RecordBlock& block : kind.blocks)
            for (const RecordField& field : *block.fields)
                AddFields(fields, field);
        actor.fields = story->Keep(fields);
    }
    return story;
}

// The first large piece of memory that is asked for has all small ones put in order that were freed before.
void TidyFreedMemory() {
    benchmark::DoNotOptimize(std::make_unique<char[]>(1 << 20));
}

// Every scene load does this. A later load (1) also frees the records before it.
void BuildRecords(benchmark::State& state) {
    StoryHost::Instance() = {}; // no game runs
    const std::shared_ptr<const DialogueDatabase> story = MakeStory();
    const bool isFirst = state.range(0) == 0;
    for (auto _ : state) {
        state.PauseTiming();
        DialogueState::Reset();
        if (isFirst)
            ArticyDataManager::Initialize("");
        DialogueState::AddDatabase(story);
        TidyFreedMemory();
        state.ResumeTiming();
        ArticyDataManager::Initialize("");
    }
    DialogueState::Reset();
    ArticyDataManager::Initialize("");
}
// All of it is new memory, which takes a virtual machine up to twice as long for seconds at a time.
BENCHMARK(BuildRecords)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->Repetitions(30);

const Limits limits{
    {"BuildRecords/0", Times(1.0, "LoadStory")},
    {"BuildRecords/1", Times(2.0, "BuildRecords/0")},
};

} // namespace
