#include "platform/Program.h"

#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/audio/Audio.h"
#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/device/TerminalLog.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Screen.h"
#include "platform/graphics/Window.h"
#include "platform/input/Input.h"
#include "platform/net/Http.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <thread>
#include <utility>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace {

constexpr const char* help = "velmarch [options]\n"
                             "  --data DIR    keep saves and settings in this folder\n"
                             "  --size WxH    size of the window\n"
                             "  --seconds N   quit after this time\n"
                             "  --mobile      play as on a phone\n"
                             "  --fine        draw all that needs a graphics card, also without one\n";

template <typename Number>
bool ReadNumber(std::string_view text, Number& number) {
    number = ParseNumber<Number>(text).value_or(0);
    return number > 0;
}

bool ReadSize(std::string_view text, glm::ivec2& size) {
    const std::size_t cross = text.find('x');
    return cross != std::string_view::npos && ReadNumber(text.substr(0, cross), size.x) &&
           ReadNumber(text.substr(cross + 1), size.y);
}

bool ReadOption(std::string_view name, std::string_view value, ProgramOptions& options) {
    if (name == "--data") {
        options.dataFolder = value;
        return !value.empty();
    }
    if (name == "--size")
        return options.isSizeAsked = ReadSize(value, options.size);
    if (name == "--seconds")
        return ReadNumber(value, options.seconds.emplace());
    return false;
}

// Only drivers that show something: left alone, the system quietly takes one that doesn't.
bool HasDisplay() {
    SDL_SetHint(SDL_HINT_APP_NAME, "Velmarch"); // in a desktop's lists of what plays or keeps it awake
#ifdef __linux__
    SDL_SetHint(SDL_HINT_VIDEODRIVER, std::getenv("WAYLAND_DISPLAY") ? "x11,wayland" : "x11");
#endif
    return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
}

// Pictures are large and come and go. Left to itself, the C library keeps what they leave free.
void GiveLargeBlocksBack() {
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 4 << 20);
#endif
}

void ChooseDataFolder(const ProgramOptions& options) {
    if (!options.dataFolder.empty())
        Device::SetDataFolder(options.dataFolder);
}

// Two that save into one folder would undo each other's turns.
void TellRunning(bool isUnattended) {
    constexpr const char* text = "Velmarch is already running.";
    std::fprintf(stderr, "velmarch: %s\n", text);
    if (!isUnattended)
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Velmarch", text, nullptr);
}

// What starting a scene has left free between the blocks that are in use. That takes up to two frames, which
// nobody misses on a still screen.
void GiveFreePagesBack() {
    Renderer::Current().Rest();
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

// For a while now nothing on the screen has moved, which changes two frames in a row: a clock only ticks.
bool IsAtRest() {
    constexpr double restsAfter = 1.0;
    static double movedAt = Time::RealSeconds();
    static bool wasStill = true;
    static bool isAtRest = false;
    const double now = Time::RealSeconds();
    const bool isStill = Screen::IsStill();
    if (!isStill && !wasStill)
        movedAt = now;
    wasStill = isStill;
    const bool wasAtRest = std::exchange(isAtRest, now - movedAt > restsAfter);
    if (isAtRest && !wasAtRest)
        GiveFreePagesBack();
    return isAtRest;
}

// Nobody sits before the game any more.
bool IsLeftAlone() {
    constexpr double leftAfter = 180.0;
    static double touchedAt = Time::RealSeconds();
    const double now = Time::RealSeconds();
    if (!Input::EventsOfFrame().empty())
        touchedAt = now;
    return now - touchedAt > leftAfter;
}

// SDL keeps the screen on for good. No desktop notices by itself that somebody plays with a gamepad.
void LetDesktopSleep() {
    if (Device::GetKind() == Device::Kind::Desktop)
        Device::AllowSleep(IsLeftAlone());
}

// None for what is held up by the display itself.
std::optional<int> FrameRate() {
    // Two frames that show a movement are followed by all others at full speed.
    const int atRest = IsLeftAlone() ? 10 : 30;
    const std::optional<int> asked = Device::TargetFrameRate();
    if (IsAtRest() || !Window::HasFocus() || !Window::IsVisible())
        return std::min(asked.value_or(atRest), atRest);
    return Screen::IsStill() ? asked.value_or(Window::RefreshRate()) : asked;
}

void WaitForNextFrame() {
    static std::chrono::steady_clock::time_point next;
    const std::optional<int> rate = FrameRate();
    if (!rate)
        return;
    next = std::max(next + std::chrono::nanoseconds(1'000'000'000 / *rate), std::chrono::steady_clock::now());
    std::this_thread::sleep_until(next);
}

} // namespace

std::optional<ProgramOptions> Program::ReadOptions(int count, const char* const* arguments, int& exitCode) {
    ProgramOptions options;
    for (int i = 1; i < count; ++i) {
        const std::string_view name = arguments[i];
        if (name == "--help") {
            std::fputs(help, stdout);
            exitCode = 0;
            return std::nullopt;
        }
        if (name == "--mobile") {
            options.isMobile = true;
            continue;
        }
        if (name == "--fine") {
            options.isFine = true;
            continue;
        }
        const std::string_view value = i + 1 < count ? arguments[i + 1] : "";
        if (!ReadOption(name, value, options)) {
            std::fprintf(stderr, "velmarch: can't use \"%s %s\"\n%s", arguments[i], value.data(), help);
            exitCode = 2;
            return std::nullopt;
        }
        ++i;
    }
    return options;
}

// Without them there would be an empty window.
static bool HasAssets() {
    if (AssetFiles::Find(Program::firstScene))
        return true;
    std::fprintf(stderr, "velmarch: the game's files are missing: there is no \"%s\" in %s\n",
                 Program::firstScene, AssetFiles::Roots().front().c_str());
    return false;
}

int Program::Run(const ProgramOptions& options) {
    if (!HasAssets())
        return 1;
    if (!HasDisplay()) {
        std::fputs("velmarch: there is no display to open a window on\n", stderr);
        return 1;
    }
    TerminalLog::Open(options.seconds.has_value());
    ChooseDataFolder(options);
    if (!Files::TakeFolder(Device::DataFolder())) {
        TellRunning(options.seconds.has_value());
        return 1;
    }
    if (!Start(options))
        return 1;
    Audio::Open();

    const double start = Time::RealSeconds();
    while (!FrameLoop::IsQuitting()) {
        if (options.seconds && Time::RealSeconds() - start >= *options.seconds)
            FrameLoop::Quit();
        PlayFrame();
    }
    Finish();
    return 0;
}

void Program::PlayFrame() {
    FrameLoop::Step();
    LetDesktopSleep();
    WaitForNextFrame();
}

bool Program::Start(const ProgramOptions& options, bool hasWindow) {
    GiveLargeBlocksBack();
    ChooseDataFolder(options);
    Renderer::isAlwaysFine = options.isFine;
    if (hasWindow) {
        if (!Window::Open("Velmarch", options.size))
            return false;
        if (options.isSizeAsked)
            Window::KeepMode();
    } else {
        Screen::SetSize(options.size);
    }
    Scenes::Load(firstScene);
    return true;
}

void Program::Finish() {
    FrameLoop::ShutDown();
    Http::DropAll();
    Assets::ReleaseAll();
    Audio::Close();
    Screen::Reset();
    Window::Close();
    SDL_Quit();
}
