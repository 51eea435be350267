#include "FreshProcess.h"

#include <array>
#include <cstdio>
#include <filesystem>

std::string FreshProcess::OutputOf(const std::string& option, const std::string& value) {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    FILE* output = popen(("'" + program + "' " + option + " '" + value + "'").c_str(), "r");
    if (!output)
        return "";
    std::string text;
    std::array<char, 4096> part{};
    while (const std::size_t size = std::fread(part.data(), 1, part.size(), output))
        text.append(part.data(), size);
    return pclose(output) == 0 ? text : "";
}
