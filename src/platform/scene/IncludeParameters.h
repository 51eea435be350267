#pragma once

#include <pugixml.hpp>

#include <set>
#include <string>
#include <string_view>

// What an <Include> hands to its file. There "$icon" stands for the include's attribute icon="…", alone or
// within a longer value.
class IncludeParameters {
public:
    explicit IncludeParameters(pugi::xml_node include) : include(include) {}

    // What every <Include> and <Object> may say of its object. All else is a parameter.
    static bool IsOfTheObject(std::string_view attribute);

    // Puts the values in their places. The answer is what is wrong with the include, or nothing.
    std::string FillIn(pugi::xml_node file);

private:
    std::string Filled(std::string_view text);
    std::string FindUnused() const;

    pugi::xml_node include;
    std::set<std::string, std::less<>> used;
    std::string missing;
};
