#pragma once

#include <glm/vec4.hpp>

#include <string>
#include <string_view>

// The colours and named styles that every screen shares, from assets/settings/theme.xml.
//
// A style is a set of attributes for one component class; `based` builds it on another one.
class Theme {
public:
    // Reports and answers false where there is no such colour.
    static bool FindColor(std::string_view name, glm::vec4& color);
    // The style's element in the file, or none.
    static const void* FindStyle(std::string_view name);
    static void Load(const std::string& xml, const std::string& shownPath);
    static void Reset();
};
