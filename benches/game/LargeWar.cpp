#include "game/LargeWar.h"

#include "platform/assets/AssetFiles.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>
#include <vector>

namespace {

constexpr const char* map = "map/War Tiles.xml";
constexpr const char* kinds = "map/War Tile Kinds.xml";
constexpr const char* operation = "war/Merrowick.xml";

// The grounds lie one below the other; of the last only a few tiles are used.
const std::vector<std::string> grounds{"", "Far ", "Farthest "};
constexpr int tilesOfGround = 29;

// Vexla's, beside what the operation brings along.
constexpr const char* landings[][2] = {{"West Cliffs", "Army_Infantry"},
                                       {"Stenna Fields", "Army_Tanks"},
                                       {"Lantern Head", "Army_Infantry"},
                                       {"Stenna Roads", "Army_Cruiser"},
                                       {"Outer Roads", "Army_Gunboat"}};

std::string Replaced(std::string text, const std::string& from, const std::string& to) {
    for (std::size_t at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size()))
        text.replace(at, from.size(), to);
    return text;
}

// The lines of a file that have a text in them.
std::vector<std::string> Lines(const char* path, const std::string& with) {
    std::istringstream file(AssetFiles::Read(path).value());
    std::vector<std::string> lines;
    for (std::string line; std::getline(file, line);)
        if (line.find(with) != std::string::npos)
            lines.push_back(line);
    return lines;
}

std::string Joined(const std::vector<std::string>& lines, const std::string& attribute,
                   const std::string& ground) {
    std::string joined;
    for (const std::string& line : lines)
        joined += Replaced(line, attribute + "=\"", attribute + "=\"" + ground) + "\n";
    return joined;
}

std::string Map() {
    std::string tiles;
    for (std::size_t i = 0; i < grounds.size(); ++i) {
        const std::string& ground = grounds[i];
        std::string lines = Joined(Lines(map, "<Include"), " id", ground);
        lines = Replaced(lines, "name=\"Tile_", "name=\"Tile_" + ground);
        lines = Replaced(lines, "adjacentWarTiles=\"", "adjacentWarTiles=\"" + ground);
        lines = Replaced(lines, ", ", ", " + ground);
        tiles += R"(<Object name="Ground"> <Transform position="0 0 )" +
                 std::to_string(-0.43 * static_cast<double>(i)) + "\"/>\n" + lines + "</Object>\n";
    }
    return "<Object name=\"War Tiles\">\n" + tiles + "</Object>\n";
}

std::string Kinds() {
    std::string items;
    for (const std::string& ground : grounds)
        items += Joined(Lines(kinds, "<item"), "name", ground);
    return "<Tiles> <tiles>\n" + items + "</tiles> </Tiles>\n";
}

std::string Operation() {
    std::string names;
    std::string tiles;
    std::string units;
    std::string lines;
    int left = LargeWar::tileCount;
    for (const std::string& ground : grounds) {
        std::vector<std::string> rows = Lines(operation, "<item tileName=\"");
        rows.resize(static_cast<std::size_t>(std::min(left, tilesOfGround)));
        left -= tilesOfGround;
        for (const std::string& row : rows) {
            const std::size_t start = row.find('"') + 1;
            names += (names.empty() ? "" : ", ") + ground + row.substr(start, row.find('"', start) - start);
        }
        tiles += Joined(rows, "tileName", ground);
        if (&ground == &grounds.back())
            break;
        units += Joined(Lines(operation, "<item startingTileName"), "startingTileName", ground);
        lines +=
            Replaced(Joined(Lines(operation, "<item tileNames"), "tileNames", ground), ", ", ", " + ground);
        for (const auto& [tile, type] : landings)
            units += "<item startingTileName=\"" + ground + tile + "\" unitType=\"" + type + "\"/>\n";
    }
    return "<Operation operationNameInDatabase=\"Vexla_Operation_Merrowick\" includedTileNames=\"" + names +
           "\">\n" + "<supplyLines>\n" + lines + "</supplyLines>\n" + "<tileData> <item> <tiles>\n" + tiles +
           "</tiles> </item> </tileData>\n" + "<playerCityTokens> <item> <tokens>\n" + units +
           "</tokens> </item> </playerCityTokens>\n</Operation>\n";
}

} // namespace

LargeWar::LargeWar() {
    const auto write = [this](const std::string& path, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(folder / path).parent_path());
        std::ofstream(folder / path) << text;
    };
    write(map, Map());
    write(kinds, Kinds());
    write(operation, Operation());
    std::vector<std::string> roots = AssetFiles::Roots();
    roots.insert(roots.begin(), folder.Path());
    AssetFiles::SetRoots(roots);
}

LargeWar::~LargeWar() {
    AssetFiles::SetRoots({});
}
