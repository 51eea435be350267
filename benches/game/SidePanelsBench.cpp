#include "Limits.h"
#include "flow/GameFlowManager.h"
#include "game/PlayedGame.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CodexEntryData.h"
#include "narrative/records/reading/JournalEntryData.h"
#include "narrative/records/reading/NewsData.h"
#include "narrative/records/reading/PolicyData.h"
#include "platform/dialogue/DialogueState.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/codex/CodexPanel.h"
#include "ui/hud/connections/ConnectionsPanel.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/hud/news/NewsPanel.h"
#include "ui/hud/overview/OverviewPanel.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "ui/story/ReportPanel.h"
#include "ui/story/choices/OneTimeDecreesPanel.h"
#include "ui/story/choices/PagedDecisionPanel.h"
#include "ui/story/choices/ReusableDecreesPanel.h"
#include "ui/story/choices/TutorialPanel.h"
#include "ui/story/closing/SummaryPanel.h"
#include "util/Managers.h"

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <string>

// What the panels for newspapers, codex, journal, cabinet and laws cost, closed and while one opens.

namespace {

constexpr glm::ivec2 size(1920, 1080);

using Panel = Ref<IUIPanel>;

Panel News() {
    return Panels::Instance()->NewsPanel();
}
Panel Codex() {
    return Panels::Instance()->CodexPanel();
}
Panel Journal() {
    return Panels::Instance()->JournalPanel();
}
Panel People() {
    return Panels::Instance()->ConnectionsPanel();
}
Panel Laws() {
    return Panels::Instance()->OverviewPanel();
}

void TakeAway() {
    for (const Panel& panel : {News(), Codex(), Journal(), People(), Laws()})
        RefCast<Component>(panel)->Object().Destroy();
}

// The president's papers and the screens of the story's choices and end.
void TakePapersAway() {
    const Ref<Panels> panels = Panels::Instance();
    for (const Panel& panel : {Panel(panels->SummaryPanel()), Panel(panels->CountryDetailsPanel()),
                               Panel(panels->CharacterDetailsPanel()), Panel(panels->ReusableDecreesPanel()),
                               Panel(panels->OneTimeDecreesPanel()), Panel(panels->PagedDecisionPanel()),
                               Panel(panels->ReportPanel()), Panel(panels->TutorialPanel())})
        if (panel)
            RefCast<Component>(panel)->Object().Destroy();
}

// All that the story can print, decide and sign lies there in the first turn: more than any evening brings.
void FillUp() {
    const auto enable = [](const std::string& variable) {
        if (!variable.empty())
            DialogueState::WriteVariable(variable, true);
    };
    for (const Ref<NewsData>& news : ArticyDataManager::NewsData()) {
        enable(news->newsProperties.isEnabledVariable);
        news->SetTurnNo(1);
    }
    for (const Ref<JournalEntryData>& entry : ArticyDataManager::JournalEntriesData()) {
        enable(entry->journalEntryProperties.isEnabledVariable);
        entry->journalEntryProperties.turnNo = 1;
    }
    for (const Ref<PolicyData>& policy : ArticyDataManager::PoliciesData()) {
        enable(policy->policyProperties.isEnabledVariable);
        policy->overviewCategoryProperties.overviewCategory = {};
    }
    const CodexEntryProperties first = ArticyDataManager::CodexEntriesData().front()->codexEntryProperties;
    for (const Ref<CodexEntryData>& entry : ArticyDataManager::CodexEntriesData()) {
        entry->codexEntryProperties.category = first.category;
        entry->codexEntryProperties.topic = first.topic;
    }
}

void LongestFrameOfARefresh(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    if (!state.range(0))
        TakeAway();
    game.Step(60);
    for (auto _ : state)
        state.SetIterationTime(game.FindLongestFrame([] { Panels::Instance()->UpdatePanels(); }, 10));
}
// Others use the machine's memory as well, for seconds at a time: many games, one after the other.
BENCHMARK(LongestFrameOfARefresh)
    ->ArgName("panels")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->Iterations(1)
    ->Repetitions(8)
    ->UseManualTime();

void FrameAtRest(benchmark::State& state) {
    PlayedGame game(PlayedGame::Place::Map, size);
    if (!state.range(0)) {
        TakeAway();
        TakePapersAway();
    }
    game.Step(60);
    for (auto _ : state) {
        game.Step();
        glFinish();
    }
}
// A tenth more counts here, and three rounds can't tell it from what the machine does beside.
BENCHMARK(FrameAtRest)->ArgName("panels")->Arg(0)->Arg(1)->Repetitions(7)->Apply(&PlayedGame::MeasureFrames);

// Each is filled anew at every opening, as after a part of the story.
void LongestFrameAsOneOpens(benchmark::State& state, Panel (*find)()) {
    PlayedGame game(PlayedGame::Place::Map, size);
    FillUp();
    for (auto _ : state) {
        Panels::Instance()->UpdatePanels();
        game.Step(60);
        state.SetIterationTime(game.FindLongestFrame([&] { find()->Show(); }));
        find()->Hide();
        game.Step(60);
    }
}
BENCHMARK_CAPTURE(LongestFrameAsOneOpens, news, &News)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsOneOpens, codex, &Codex)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsOneOpens, journal, &Journal)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsOneOpens, people, &People)->Apply(&PlayedGame::MeasureLongestFrame);
BENCHMARK_CAPTURE(LongestFrameAsOneOpens, laws, &Laws)->Apply(&PlayedGame::MeasureLongestFrame);

const Limits limits{
    {"LongestFrameOfARefresh/panels:1", Times(1.25, "LongestFrameOfARefresh/panels:0")},
    {"FrameAtRest/panels:1", Times(1.1, "FrameAtRest/panels:0")},
    {"LongestFrameAsOneOpens/news", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsOneOpens/codex", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsOneOpens/journal", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsOneOpens/people", Times(2.0, "LongestFrameAsABillOpens")},
    {"LongestFrameAsOneOpens/laws", Times(2.0, "LongestFrameAsABillOpens")},
};

} // namespace
