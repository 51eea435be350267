#include "platform/device/Device.h"

#include "platform/scene/Console.h"

#include <SDL.h>
#include <epoxy/gl.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <utility>

namespace {

std::string dataFolder;
std::function<void(const std::string&)> browser;
std::optional<bool> networkOverride;
std::optional<int> targetFrameRate;
std::optional<Device::Memory> memoryOfTest;

// The machine's own name for itself: "ThinkPad X1 Carbon".
std::string ReadProductName() {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    std::getline(file, name);
    return name;
}

// Kernel drivers of cards with memory of their own tell its size in bytes.
int ReadCardMemory() {
    std::error_code missing;
    int largest = 0;
    for (const auto& card : std::filesystem::directory_iterator("/sys/class/drm", missing)) {
        std::ifstream file(card.path() / "device/mem_info_vram_total");
        long long bytes = 0;
        if (file >> bytes)
            largest = std::max(largest, static_cast<int>(bytes >> 20));
    }
    return largest;
}

int AskDriverForMemory() {
    if (!SDL_GL_GetCurrentContext() || !epoxy_has_gl_extension("GL_NVX_gpu_memory_info"))
        return 0;
    int kilobytes = 0;
    glGetIntegerv(GL_GPU_MEMORY_INFO_DEDICATED_VIDMEM_NVX, &kilobytes);
    return kilobytes / 1024;
}

bool HasNetworkAddress() {
    ifaddrs* first = nullptr;
    if (getifaddrs(&first) != 0)
        return false;
    bool isFound = false;
    for (const ifaddrs* at = first; at; at = at->ifa_next) {
        const bool isUp = (at->ifa_flags & IFF_RUNNING) && !(at->ifa_flags & IFF_LOOPBACK);
        const int family = at->ifa_addr ? at->ifa_addr->sa_family : AF_UNSPEC;
        isFound = isFound || (isUp && (family == AF_INET || family == AF_INET6));
    }
    freeifaddrs(first);
    return isFound;
}

std::string FindDataFolder() {
    char* folder = SDL_GetPrefPath("", "velmarch");
    if (!folder) {
        Console::Error(std::string("Device: there is no folder for the player's files: ") + SDL_GetError());
        return ".";
    }
    std::string found = folder;
    SDL_free(folder);
    found.pop_back(); // it ends with a slash
    return found;
}

} // namespace

Device::Kind Device::GetKind() {
#if defined(__ANDROID__)
    return Kind::Android;
#elif defined(__APPLE__)
    return Kind::IPhone;
#else
    return Kind::Desktop;
#endif
}

std::string Device::Model() {
    const std::string name = ReadProductName();
    return name.empty() ? SDL_GetPlatform() : name;
}

void Device::OverrideMemory(std::optional<Memory> memory) {
    memoryOfTest = memory;
}

int Device::SystemMemory() {
    if (memoryOfTest)
        return memoryOfTest->system;
    return SDL_GetSystemRAM();
}

int Device::GraphicsMemory() {
    if (memoryOfTest)
        return memoryOfTest->graphics;
    if (const int card = ReadCardMemory())
        return card;
    if (const int card = AskDriverForMemory())
        return card;
    return SystemMemory() / 2;
}

const std::string& Device::DataFolder() {
    if (dataFolder.empty())
        SetDataFolder(FindDataFolder());
    return dataFolder;
}

void Device::SetDataFolder(const std::string& folder) {
    dataFolder = std::filesystem::absolute(folder).string();
    std::error_code error;
    std::filesystem::create_directories(dataFolder, error);
    if (error)
        Console::Error("Device: the folder \"" + folder + "\" can't be made: " + error.message());
}

std::string Device::ApplicationVersion() {
    return VELMARCH_VERSION;
}

bool Device::IsDevelopmentBuild() {
#ifdef NDEBUG
    return false;
#else
    return true;
#endif
}

void Device::AllowSleep(bool isAllowed) {
    if (isAllowed)
        SDL_EnableScreenSaver();
    else
        SDL_DisableScreenSaver();
}

bool Device::OpenAddress(const std::string& address) {
    if (!address.starts_with("https://") && !address.starts_with("http://")) {
        Console::Error("Device: \"" + address + "\" is no web address");
        return false;
    }
    if (browser) {
        browser(address);
        return true;
    }
    if (SDL_OpenURL(address.c_str()) == 0)
        return true;
    Console::Error("Device: \"" + address + "\" can't be opened: " + SDL_GetError());
    return false;
}

void Device::OverrideBrowser(std::function<void(const std::string&)> open) {
    browser = std::move(open);
}

bool Device::IsNetworkReachable() {
    return networkOverride ? *networkOverride : HasNetworkAddress();
}

void Device::OverrideNetwork(std::optional<bool> isReachable) {
    networkOverride = isReachable;
}

bool Device::IsNetworkOverriddenOff() {
    return networkOverride == false;
}

void Device::SetTargetFrameRate(std::optional<int> framesPerSecond) {
    targetFrameRate = framesPerSecond;
}

std::optional<int> Device::TargetFrameRate() {
    return targetFrameRate;
}
