#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/EnumName.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <string>
#include <string_view>
#include <vector>

class SceneFileReader;
class SceneObject;
struct ClassDescription;

// The path of an asset in the catalogue. The loader checks that there is such an asset.
struct AssetPath {
    std::string path;

    bool IsEmpty() const { return path.empty(); }
    bool operator==(const AssetPath&) const = default;
};

// A value as a scene file gives it: an attribute's text, or an element with items or fields below it.
class FieldSource {
public:
    // With an element in place of a text where the value is a list or a record.
    FieldSource(SceneFileReader& reader, std::string_view text, const void* element)
        : reader(reader), text(text), element(element) {}

    std::string_view Text() const { return text; }
    // The items of a list: its <item> elements, or the parts of the text between commas.
    std::vector<FieldSource> Items() const;

    void Read(std::string& value) const;
    void Read(bool& value) const;
    void Read(int& value) const;
    void Read(float& value) const;
    void Read(double& value) const;
    void Read(glm::vec2& value) const;
    void Read(glm::vec3& value) const;
    void Read(glm::vec4& value) const;
    void Read(Color& value) const; // "#RRGGBB", "#RRGGBBAA", or a name from the theme
    void Read(AssetPath& value) const;
    // One of an enumeration's names, which may begin with a small letter.
    int ReadName(const EnumNameList& names) const;

    // Sets the slot once everything is built; the setter says whether the object had what the slot wants.
    void ReadReference(void* slot, bool (*set)(void* slot, SceneObject& found)) const;
    void ReadFields(const ClassDescription& known, void* record) const;

    // Ends the load: "assets/panels/Bill.xml:12: expected a whole number, found "two"".
    [[noreturn]] void Fail(std::string_view expected) const;

private:
    SceneFileReader& reader;
    std::string_view text;
    const void* element;
};
