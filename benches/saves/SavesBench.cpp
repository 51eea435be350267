#include "platform/device/Files.h"
#include "saves/JsonSaveLoad.h"
#include "saves/SaveJson.h"
#include "support/TemporaryFolder.h"

#include <benchmark/benchmark.h>
#include <nlohmann/json.hpp>

#include <filesystem>
#include <fstream>

// Saves of a real campaign's size, beside what the JSON library needs for the same text. Writing may cost
// three times as much, listing twice as much.

namespace {

using Json = nlohmann::ordered_json;

SaveData LargeSave() {
    SaveData record;
    record.campaignName = "Spring";
    record.variables = "Variable={";
    for (int i = 0; i < 8000; ++i)
        record.variables += (i ? ", [\"BaseGame.Variable" : "[\"BaseGame.Variable") + std::to_string(i) +
                            "\"]=" + (i % 3 ? std::to_string(i * 7) : "\"A text \\\"of\\\" some length\"");
    record.variables += "}; ";
    for (int i = 0; i < 2000; ++i)
        record.entityUpdates.push_back({"Conversation_" + std::to_string(i), "StoryFragmentCondition",
                                        "BaseGame.Gold > " + std::to_string(i)});
    return record;
}

std::string LargeText() {
    return SaveJson::Write(LargeSave(), SaveJson::Layout::Indented);
}

void WriteFile(const std::string& path, const std::string& text) {
    std::ofstream(path, std::ios::binary).write(text.data(), static_cast<std::streamsize>(text.size()));
}

void LibraryWritesSave(benchmark::State& state) {
    const Json json = Json::parse(LargeText());
    for (auto _ : state)
        benchmark::DoNotOptimize(json.dump(4));
}

void WritesSaveWithoutFlush(benchmark::State& state) {
    const SaveData record = LargeSave();
    const TemporaryFolder folder;
    const std::string path = folder / "save.json";
    for (auto _ : state) {
        WriteFile(path, SaveJson::Write(record, SaveJson::Layout::Indented));
        std::filesystem::remove(path); // writing over an old file makes some systems flush it
    }
}

void LibraryParsesFiftySaves(benchmark::State& state) {
    const std::string text = LargeText();
    for (auto _ : state)
        for (int i = 0; i < 50; ++i)
            benchmark::DoNotOptimize(Json::parse(text));
}

void ListsFiftySaves(benchmark::State& state) {
    const TemporaryFolder folder;
    for (int i = 0; i < 50; ++i)
        WriteFile(folder / std::to_string(i), LargeText());
    const JsonSaveLoad method;
    for (auto _ : state)
        for (int i = 0; i < 50; ++i)
            benchmark::DoNotOptimize(method.LoadDataFromFile(folder / std::to_string(i)));
}

BENCHMARK(LibraryWritesSave)->Unit(benchmark::kMillisecond);
BENCHMARK(WritesSaveWithoutFlush)->Unit(benchmark::kMillisecond);
BENCHMARK(LibraryParsesFiftySaves)->Unit(benchmark::kMillisecond);
BENCHMARK(ListsFiftySaves)->Unit(benchmark::kMillisecond);

} // namespace
