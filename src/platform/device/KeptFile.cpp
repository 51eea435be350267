#include "platform/device/KeptFile.h"

#include <exception>
#include <utility>

std::string KeptFile::Read(const std::string& path, const std::function<void(std::string content)>& take) {
    isLeftAlone = false;
    std::string content;
    const FileResult result = Files::Read(path, content);
    if (result.problem == FileProblem::Missing)
        return "";
    if (!result) {
        isLeftAlone = true;
        return result.text;
    }
    try {
        take(std::move(content));
        return "";
    } catch (const std::exception& damage) {
        isLeftAlone = !Files::PutAside(path);
        return damage.what();
    }
}

FileResult KeptFile::Replace(const std::string& path, std::string_view content) const {
    if (isLeftAlone)
        return {FileProblem::Other, "The file there could not be read, and is left alone"};
    return Files::Replace(path, content);
}
