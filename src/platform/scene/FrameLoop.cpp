#include "platform/scene/FrameLoop.h"

#include "platform/scene/ComponentCallbacks.h"
#include "platform/scene/Console.h"
#include "platform/scene/Graveyard.h"
#include "platform/scene/Outcome.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Task.h"
#include "platform/scene/Time.h"

#include <algorithm>
#include <array>
#include <optional>
#include <string_view>
#include <vector>

namespace {

struct Step {
    std::string_view name;
    void (*run)();
};

using Steps = std::array<std::vector<Step>, static_cast<std::size_t>(FramePhase::Count)>;

Steps& AllSteps() {
    static Steps steps;
    return steps;
}

constexpr double longestWait = 10.0; // a story may wait for something that never comes
std::optional<double> latestEnd;     // once somebody has asked for it

void CleanUp() {
    Graveyard::Clear();
    Scenes::ExchangeIfDue();
    Outcome::ReportUncollected();
}

const FrameStep fixedSteps(FramePhase::FixedSteps, "components", &ComponentCallbacks::RunFixedSteps);
const FrameStep firstFrames(FramePhase::FirstFrames, "components", &ComponentCallbacks::RunFirstFrames);
const FrameStep frames(FramePhase::Frames, "components", &ComponentCallbacks::RunFrames);
const FrameStep completions(FramePhase::Completions, "completions", &Completions::Run);
const FrameStep sequences(FramePhase::Sequences, "sequences", &Sequences::ResumeDue);
const FrameStep lateFrames(FramePhase::LateFrames, "components", &ComponentCallbacks::RunLateFrames);
const FrameStep endOfFrame(FramePhase::EndOfFrame, "sequences", &Sequences::ResumeEndOfFrame);
const FrameStep cleanUp(FramePhase::CleanUp, "scenes", &CleanUp);

} // namespace

FrameStep::FrameStep(FramePhase phase, const char* name, void (*run)()) {
    std::vector<Step>& steps = AllSteps()[static_cast<std::size_t>(phase)];
    const Step step{name, run};
    steps.insert(std::upper_bound(steps.begin(), steps.end(), step,
                                  [](const Step& a, const Step& b) { return a.name < b.name; }),
                 step);
}

std::function<bool()> FrameLoop::mayEnd = [] { return true; };

void FrameLoop::Step() {
    Time::Advance();
    for (const std::vector<::Step>& steps : AllSteps())
        for (const ::Step& step : steps) {
            try {
                step.run();
            } catch (...) {
                Console::Exception(std::current_exception(), std::string(step.name));
            }
        }
}

void FrameLoop::Quit() {
    if (!latestEnd)
        latestEnd = Time::RealSeconds() + longestWait;
}
bool FrameLoop::IsQuitting() {
    return latestEnd && (mayEnd() || Time::RealSeconds() >= *latestEnd);
}

void FrameLoop::NotifyPause(bool isPaused) {
    ComponentCallbacks::NotifyPause(isPaused);
}
void FrameLoop::NotifyFocus(bool hasFocus) {
    ComponentCallbacks::NotifyFocus(hasFocus);
}

void FrameLoop::ShutDown() {
    ComponentCallbacks::NotifyQuit();
    Completions::DropAll();
    Sequences::DropAll();
    Scenes::DestroyAll();
    Graveyard::Clear();
    Outcome::ReportUncollected();
    latestEnd.reset();
}
