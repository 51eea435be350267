#include "platform/scene/Theme.h"

#include "platform/assets/AssetFiles.h"
#include "platform/scene/SceneFile.h"

#include <pugixml.hpp>

namespace {

pugi::xml_document document;
bool isLoaded = false;
std::string scene;

pugi::xml_node Root() {
    if (!isLoaded) {
        const std::string path = "settings/theme.xml";
        Theme::LoadText(AssetFiles::Read(path).value_or("<Theme/>"), path);
    }
    return document.child("Theme");
}

// pugixml asks for a terminated name; most names fit a small string.
pugi::xml_node FindNamed(const char* element, std::string_view name) {
    return Root().find_child_by_attribute(element, "name", std::string(name).c_str());
}

} // namespace

void Theme::LoadText(const std::string& xml, const std::string& shownPath) {
    const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    isLoaded = true;
    if (!result)
        throw SceneFileError(shownPath + ": " + result.description());
}

void Theme::Reset() {
    isLoaded = false;
    scene.clear();
}

std::optional<Color> Theme::FindColor(std::string_view name) {
    const pugi::xml_node color = FindNamed("Color", name);
    const pugi::xml_node here = color.find_child_by_attribute("In", "scene", scene.c_str());
    return color ? Color::FromHex((here ? here : color).attribute("value").value()) : std::nullopt;
}

void Theme::SetScene(const std::string& path) {
    scene = path;
}

pugi::xml_node Theme::FindStyle(std::string_view name) {
    return FindNamed("Style", name);
}
