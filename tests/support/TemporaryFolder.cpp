#include "support/TemporaryFolder.h"

#include <filesystem>
#include <stdexcept>

#include <stdlib.h>

TemporaryFolder::TemporaryFolder()
    : path((std::filesystem::temp_directory_path() / "velmarch-XXXXXX").string()) {
    if (!mkdtemp(path.data()))
        throw std::runtime_error("There is no room for a temporary folder: " + path);
}

TemporaryFolder::~TemporaryFolder() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}
