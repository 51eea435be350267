#include "walks/WalkPlayer.h"

#include "core/settings/LocalPlayerSettings.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/cloud/CloudDevice.h"
#include "platform/cloud/EmbeddedCloudServer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "support/TestGame.h"
#include "support/VexlaEvening.h"
#include "ui/framework/looks/Whim.h"
#include "util/Platform.h"
#include "war/battles/WarDice.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <memory>
#include <stdexcept>

namespace {

using Words = std::vector<std::string>;

struct Command {
    const char* name;
    std::size_t wordCount;
    void (*run)(TestGame& game, const Words& words);
};

constexpr Command commands[] = {
    {"click", 2, [](TestGame& game, const Words& words) { game.Click(words[1]); }},
    {"rightclick", 2, [](TestGame& game, const Words& words) { game.Click(words[1], Control::MouseRight); }},
    {"hover", 2, [](TestGame& game, const Words& words) { game.Hover(words[1]); }},
    {"drag", 4,
     [](TestGame& game, const Words& words) {
         game.Drag(words[1], {std::stof(words[2]), std::stof(words[3])});
     }},
    {"hold", 3, [](TestGame& game, const Words& words) { game.Hold(words[1], std::stod(words[2])); }},
    {"hold", 4,
     [](TestGame& game, const Words& words) {
         game.Hold(glm::vec2(std::stof(words[1]), std::stof(words[2])), std::stod(words[3]));
     }},
    {"scroll", 2, [](TestGame& game, const Words& words) { game.Scroll(std::stof(words[1])); }},
    {"tap", 2, [](TestGame& game, const Words& words) { game.Tap(words[1]); }},
    {"pad", 2, [](TestGame& game, const Words& words) { game.Pad(words[1]); }},
    {"choose", 2, [](TestGame& game, const Words& words) { game.Choose(words[1]); }},
    {"say", 2, [](TestGame& game, const Words& words) { game.Say(words[1]); }},
    {"listen", 1, [](TestGame& game, const Words&) { game.Listen(); }},
    {"listen", 2, [](TestGame& game, const Words& words) { game.ListenFor(words[1]); }},
    {"read", 1, [](TestGame& game, const Words&) { game.Read(); }},
    {"press", 2, [](TestGame& game, const Words& words) { game.Press(words[1]); }},
    {"run", 2, [](TestGame&, const Words& words) { ArticyLuaHelper::Run(words[1]); }},
    {"holds", 2,
     [](TestGame& game, const Words& words) {
         for (int tenths = 0; !ArticyLuaHelper::IsTrue(words[1]); ++tenths) {
             if (tenths == 100)
                 throw std::runtime_error("It doesn't hold.");
             game.Wait(0.1);
         }
     }},
    {"operation", 2, [](TestGame& game, const Words& words) { EnterWar(game, words[1]); }},
    {"fight", 2, [](TestGame& game, const Words& words) { FightToward(game, words[1]); }},
    {"endturn", 1, [](TestGame& game, const Words&) { EndWarTurn(game); }},
    {"press", 3, [](TestGame& game, const Words& words) { game.HoldKey(words[1], std::stod(words[2])); }},
    {"type", 2, [](TestGame& game, const Words& words) { game.Type(words[1]); }},
    {"veteran", 1,
     [](TestGame&, const Words&) { LocalPlayerSettings::SetInt("IsMainStoryPackFinished", 0); }},
    {"wait", 2, [](TestGame& game, const Words& words) { game.Wait(std::stod(words[1])); }},
    {"tree", 1, [](TestGame&, const Words&) { std::fputs(ScreenReader::Tree().c_str(), stdout); }},
    {"fits", 1, [](TestGame& game, const Words&) { game.ExpectFit(); }},
    {"rests", 1, [](TestGame& game, const Words&) { game.ExpectRest(); }},
    {"expect", 2, [](TestGame& game, const Words& words) { game.Expect(words[1]); }},
    {"expect", 3, [](TestGame& game, const Words& words) { game.ExpectNo(words[2]); }},
};

bool IsShot(const WalkStep& step) {
    return step.words[0] == "shot" && step.words.size() == 2;
}

void WishForLargeLetters() {
    LocalPlayerSettings::SetFloat("FontSize", 1.5f);
    LocalPlayerSettings::SetInt("FontTypeIndex", 2);
    LocalPlayerSettings::SetFloat("UIScaleValue", 10.0f);
}

// Memory that a process shares with those it starts.
double& SharedSeconds() {
    void* memory = mmap(nullptr, sizeof(double), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (memory == MAP_FAILED)
        throw std::runtime_error("There is no shared memory.");
    return *static_cast<double*>(memory);
}

} // namespace

bool WalkPlayer::Play() {
    double& seconds = SharedSeconds(); // the clock goes on from run to run
    for (const Walk::Run& run : walk.Runs()) {
        std::fflush(nullptr);
        const pid_t process = fork();
        if (process == 0)
            std::exit(PlayRun(run, seconds) ? 0 : 1);
        int status = 0;
        waitpid(process, &status, 0);
        if (!WIFEXITED(status) || WEXITSTATUS(status) != 0) {
            std::fprintf(stderr, "%s: failed\n", walk.Path().c_str());
            return false;
        }
    }
    return true;
}

ProgramOptions WalkPlayer::Take(const std::string& device) const {
    ProgramOptions program = options.program;
    if (device.empty())
        return program;
    CloudDevice::UseServer(std::make_unique<EmbeddedCloudServer>(program.dataFolder + "/Cloud"));
    program.dataFolder += "/" + device;
    std::filesystem::create_directories(program.dataFolder);
    return program;
}

bool WalkPlayer::PlayRun(const Walk::Run& run, double& seconds) {
    Platform::forceEnableMobileBackend = options.program.isMobile;
    // A display that has just the size that the walk asks for: pictures keep it.
    Window::OverrideDisplay(Window::Display{{options.program.size}, [](glm::ivec2, Window::Mode) {}});
    WarDice::Seed(1);
    Whim::Seed(1);
    TestGame game;
    game.GetClock().Advance(seconds);
    bool isPlayed = true;
    try {
        PlaySteps(run, game);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s:%s\n", walk.Path().c_str(), error.what());
        isPlayed = false;
    }
    seconds = game.GetClock().Seconds();
    const std::vector<std::string> errors = game.Log().Errors();
    for (const std::string& error : errors)
        std::fprintf(stderr, "%s: the game logged an error: %s\n", walk.Path().c_str(), error.c_str());
    return isPlayed && errors.empty();
}

void WalkPlayer::PlaySteps(const Walk::Run& run, TestGame& game) {
    Screen::SetDrawing(false);
    game.Start(Take(run.device), std::ranges::any_of(run.steps, IsShot));
    if (options.hasLargeLetters)
        WishForLargeLetters();
    for (const WalkStep& step : run.steps) {
        try {
            Do(step, game);
        } catch (const std::exception& error) {
            TakeShot("failure");
            throw std::runtime_error(std::to_string(step.line) + ": " + step.text + "\n" + error.what());
        }
    }
}

void WalkPlayer::Do(const WalkStep& step, TestGame& game) {
    if (IsShot(step))
        return TakeShot(step.words[1]);
    for (const Command& command : commands)
        if (command.name == step.words[0] && command.wordCount == step.words.size())
            return command.run(game, step.words);
    throw std::runtime_error("There is no such step.");
}

void WalkPlayer::TakeShot(const std::string& name) {
    const Ref<Texture> picture = Screen::Capture();
    if (!picture || options.shotFolder.empty())
        return;
    std::filesystem::create_directories(options.shotFolder);
    picture->SavePng(options.shotFolder + "/" + name + ".png");
}
