#include "Limits.h"
#include "core/GameManager.h"
#include "core/settings/BuildConfiguration.h"
#include "platform/Program.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/FrameLoop.h"
#include "support/TemporaryFolder.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <functional>
#include <stdexcept>

// The start of the main menu without a profile, for a guest, and for a player whose server never answers.

namespace {

class SilentServer : public CloudServer {
public:
    bool SendsMail() const override { return true; }
    bool IsRemote() const override { return true; }

protected:
    Task<CloudAnswer<CloudDocument>> Ask(std::string, CloudDocument) override { return silence.GetTask(); }

private:
    TaskSource<CloudAnswer<CloudDocument>> silence;
};

void StepUntil(const std::function<bool()>& condition) {
    while (!condition())
        FrameLoop::Step();
}

void StartMenus(benchmark::State& state, bool hasGuests, bool hasAccount) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    ProgramOptions options;
    const TemporaryFolder folder;
    options.dataFolder = folder.Path();
    CloudDevice::Reset();
    if (!Program::Start(options))
        throw std::runtime_error("the program does not start");
    BuildConfiguration::Instance()->featureFlags.AnonymousSignIn = hasGuests;
    Screen::SetDrawing(false);
    StepUntil([] { return GameManager::IsReady() && GameManager::Instance()->IsInMainMenu(); });
    if (hasAccount) {
        const Task<CloudOutcome> signUp = CloudDevice::SignUp("anna@example.org", "secret");
        StepUntil([&] { return signUp.IsDone(); });
        for (int frame = 0; frame < 60; ++frame)
            FrameLoop::Step(); // the server answers what the new account asks
        CloudDevice::UseServer(std::make_unique<SilentServer>());
    }
    for (auto _ : state) {
        const auto begin = std::chrono::steady_clock::now();
        GameManager::Instance()->ReloadCurrentScene();
        StepUntil([] { return !GameManager::IsReady(); });
        StepUntil([] { return GameManager::IsReady(); });
        state.SetIterationTime(
            std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    Screen::SetDrawing(true);
    Program::Finish();
    CloudDevice::Reset();
}

void StartsForNobody(benchmark::State& state) {
    StartMenus(state, false, false);
}
void StartsForGuest(benchmark::State& state) {
    StartMenus(state, true, false);
}
void StartsOnSilentServer(benchmark::State& state) {
    StartMenus(state, true, true);
}

const Limits limits{
    {"StartsForGuest", Times(1.1, "StartsForNobody")},
    {"StartsOnSilentServer", Times(1.1, "StartsForGuest")},
};

BENCHMARK(StartsForNobody)->Iterations(5)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(StartsForGuest)->Iterations(5)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK(StartsOnSilentServer)->Iterations(5)->Unit(benchmark::kMillisecond)->UseManualTime();

} // namespace
