#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <string_view>

namespace {

const std::string source = VELMARCH_SOURCE_DIR "/";

// The folders of src/ with their layers, as the table of docs/architecture.md has them.
std::map<std::string, int> Layers() {
    constexpr std::string_view folder = " | `src/";
    std::map<std::string, int> layers;
    std::ifstream document(source + "docs/architecture.md");
    for (std::string line; std::getline(document, line);)
        if (const std::size_t found = line.find(folder); found == 3) { // "| 1 | `src/platform/` |"
            const std::size_t begin = found + folder.size();
            layers[line.substr(begin, line.find('`', begin) - begin)] = line[2] - '0';
        }
    return layers;
}

// That of the innermost folder with a layer, else none: 0.
int LayerOf(const std::map<std::string, int>& layers, std::string path) {
    while (!path.empty()) {
        path.resize(path.find_last_of('/', path.size() - 2) + 1);
        if (const auto found = layers.find(path); found != layers.end())
            return found->second;
    }
    return 0;
}

} // namespace

TEST(LayersTest, IncludesOnlyGoDown) {
    constexpr std::string_view include = "#include \"";
    const std::map<std::string, int> layers = Layers();
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source + "src")) {
        const std::string path = entry.path().lexically_relative(source + "src").generic_string();
        if (!entry.is_regular_file() || path.find('/') == std::string::npos)
            continue;
        const int layer = LayerOf(layers, path);
        EXPECT_GT(layer, 0) << "docs/architecture.md has no layer for src/" << path;
        std::ifstream file(entry.path());
        int lineNo = 0;
        for (std::string line; std::getline(file, line);) {
            ++lineNo;
            if (!line.starts_with(include))
                continue;
            const std::string name = line.substr(include.size(), line.rfind('"') - include.size());
            EXPECT_LE(LayerOf(layers, name), layer)
                << "src/" << path << ":" << lineNo << ": " << name << " lies in a higher layer";
        }
    }
}
