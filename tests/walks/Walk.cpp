#include "walks/Walk.h"

#include "platform/device/Files.h"

#include <sstream>
#include <stdexcept>

namespace {

// Words, and texts in quotation marks as one word. A text that has no end is taken up to the line's.
std::vector<std::string> SplitWords(const std::string& line) {
    std::vector<std::string> words;
    for (std::size_t at = line.find_first_not_of(" \t"); at != line.npos;
         at = line.find_first_not_of(" \t", at)) {
        const bool isQuoted = line[at] == '"';
        const std::size_t begin = isQuoted ? at + 1 : at;
        const std::size_t end = line.find_first_of(isQuoted ? "\"" : " \t", begin);
        words.push_back(line.substr(begin, end - begin));
        if (end == line.npos)
            break;
        at = isQuoted ? end + 1 : end;
    }
    return words;
}

} // namespace

Walk::Walk(const std::string& path) : path(path), runs(1) {
    std::string content;
    if (const FileResult result = Files::Read(path, content); !result)
        throw std::runtime_error(path + ": " + result.text);

    std::istringstream lines(content);
    std::string text;
    bool isRunning = true;
    for (int line = 1; std::getline(lines, text); ++line) {
        const std::string place = path + ":" + std::to_string(line) + ": ";
        std::vector<std::string> words = SplitWords(text);
        if (words.size() > 1 && (words[0] == "run" || words[0] == "holds"))
            words = {words[0], text.substr(text.find(words[0]) + words[0].size() + 1)};
        if (words.empty() || words[0].starts_with('#'))
            continue;
        if (words[0] == "quit" || words[0] == "start") {
            if (isRunning != (words[0] == "quit"))
                throw std::runtime_error(place + "the program is " + (isRunning ? "running" : "not running"));
            isRunning = !isRunning;
            if (isRunning)
                runs.push_back({.device = words.size() > 1 ? words[1] : ""});
            continue;
        }
        if (!isRunning)
            throw std::runtime_error(place + "the program was ended: `start` is missing");
        runs.back().steps.push_back({line, text, words});
    }
}
