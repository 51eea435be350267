#include "FreshProcess.h"

#include <array>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

std::string FreshProcess::OutputOf(const std::vector<std::string>& arguments) {
    std::string command = "'" + std::filesystem::read_symlink("/proc/self/exe").string() + "'";
    for (const std::string& argument : arguments)
        command += " '" + argument + "'";
    FILE* output = popen(command.c_str(), "r");
    if (!output)
        throw std::runtime_error("there is no room for another process");
    std::string text;
    std::array<char, 4096> part{};
    while (const std::size_t size = std::fread(part.data(), 1, part.size(), output))
        text.append(part.data(), size);
    if (pclose(output) != 0)
        throw std::runtime_error(text.empty() ? "it ended without a word" : text.substr(0, text.find('\n')));
    return text;
}
