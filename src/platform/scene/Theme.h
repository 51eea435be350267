#pragma once

#include "platform/graphics/Color.h"

#include <optional>
#include <string>
#include <string_view>

namespace pugi {
class xml_node;
}

// The colours and named styles that every screen shares, from assets/settings/theme.xml.
//
//   <Theme>
//     <Color name="ink" value="#1F1B16"/>
//     <Color name="accent" value="#7A1F24"> <In scene="scenes/Vexla.xml" value="#1F4A3D"/> </Color>
//     <Style name="PanelTitle" font="Playfair Display" size="28" color="ink"/>
//     <Style name="PageTitle" based="PanelTitle" size="36"/>
//   </Theme>
//
// A style is a set of attributes; a component in a scene file takes it with style="PanelTitle" and may
// override any.
class Theme {
public:
    static std::optional<Color> FindColor(std::string_view name);
    // The scene that is built from here on: some colours have another value there.
    static void SetScene(const std::string& path);
    // Empty where there is no such style.
    static pugi::xml_node FindStyle(std::string_view name);

    // Replaces what was loaded; without a call the file is read at the first question.
    static void LoadText(const std::string& xml, const std::string& shownPath);
    static void Reset(); // back to the file
};
