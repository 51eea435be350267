#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <string>

namespace {

namespace fs = std::filesystem;
using Layers = std::map<fs::path, int>;

const fs::path project = VELMARCH_SOURCE_DIR;

// The folders of src/ with their layers, as the table of docs/architecture.md has them.
Layers ReadLayers() {
    const std::string folder = "`src/";
    Layers layers;
    std::ifstream document(project / "docs/architecture.md");
    for (std::string line; std::getline(document, line);) {
        std::istringstream row(line); // "| 1 | `src/platform/` | the engine |"
        char bar = 0;
        int layer = 0;
        const std::size_t found = line.find(folder);
        if (found == std::string::npos || !(row >> bar >> layer) || bar != '|')
            continue;
        const std::size_t begin = found + folder.size();
        layers[line.substr(begin, line.find("/`", begin) - begin)] = layer;
    }
    return layers;
}

// That of the innermost folder in the table, else none: 0.
int LayerOf(const Layers& layers, const fs::path& file) {
    for (fs::path folder = file.parent_path(); !folder.empty(); folder = folder.parent_path())
        if (const auto found = layers.find(folder); found != layers.end())
            return found->second;
    return 0;
}

} // namespace

TEST(LayersTest, IncludesOnlyGoDown) {
    const std::string include = "#include \"";
    const Layers layers = ReadLayers();
    for (const auto& entry : fs::recursive_directory_iterator(project / "src")) {
        const fs::path file = entry.path().lexically_relative(project / "src");
        if (!entry.is_regular_file() || !file.has_parent_path())
            continue; // the programs themselves stand above all
        const int layer = LayerOf(layers, file);
        EXPECT_GT(layer, 0) << "docs/architecture.md has no layer for src/" << file.string();
        std::ifstream content(entry.path());
        int lineNo = 0;
        for (std::string line; std::getline(content, line);) {
            ++lineNo;
            if (!line.starts_with(include))
                continue;
            const std::string name = line.substr(include.size(), line.rfind('"') - include.size());
            EXPECT_LE(LayerOf(layers, name), layer)
                << "src/" << file.string() << ":" << lineNo << ": " << name << " lies in a higher layer";
        }
    }
}
