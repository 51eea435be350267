#include "platform/scene/FieldSource.h"

#include "platform/assets/AssetFiles.h"
#include "platform/scene/SceneFileReader.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Theme.h"

#include <algorithm>

namespace {

template <typename Number>
bool ReadNumber(std::string_view text, Number& value) {
    const std::optional<Number> number = ParseNumber<Number>(text);
    value = number.value_or(value);
    return number.has_value();
}

// Numbers with blanks or commas between them, as many as there are parts, or one that stands for all.
bool ReadNumbers(std::string_view text, float* parts, int count) {
    for (int i = 0; i < count; ++i) {
        text = Trimmed(text);
        const std::size_t end = std::min(text.find_first_of(" ,\t\n"), text.size());
        if (!ReadNumber(text.substr(0, end), parts[i]))
            return false;
        text = Trimmed(text.substr(end));
        if (i == 0 && text.empty()) {
            std::fill_n(parts, count, parts[0]);
            return true;
        }
        if (text.starts_with(','))
            text.remove_prefix(1);
    }
    return Trimmed(text).empty();
}

pugi::xml_node ElementOf(const void* element) {
    return pugi::xml_node(static_cast<pugi::xml_node_struct*>(const_cast<void*>(element)));
}

} // namespace

std::vector<FieldSource> FieldSource::Items() const {
    std::vector<FieldSource> items;
    for (const pugi::xml_node child : ElementOf(element).children("item"))
        items.emplace_back(reader, child.text().get(), child.internal_object());
    if (!items.empty())
        return items;
    std::string_view rest = Trimmed(text);
    while (!rest.empty()) {
        const std::size_t comma = std::min(rest.find(','), rest.size());
        items.emplace_back(reader, Trimmed(rest.substr(0, comma)), element);
        rest = comma < rest.size() ? rest.substr(comma + 1) : std::string_view();
    }
    return items;
}

void FieldSource::Read(std::string& value) const {
    value = text;
}

void FieldSource::Read(bool& value) const {
    const std::string_view word = Trimmed(text);
    if (word != "true" && word != "false")
        Fail("true or false");
    value = word == "true";
}

void FieldSource::Read(int& value) const {
    if (!ReadNumber(text, value))
        Fail("a whole number");
}

void FieldSource::Read(float& value) const {
    if (!ReadNumber(text, value))
        Fail("a number");
}

void FieldSource::Read(double& value) const {
    if (!ReadNumber(text, value))
        Fail("a number");
}

void FieldSource::Read(glm::vec2& value) const {
    if (!ReadNumbers(text, &value.x, 2))
        Fail("two numbers");
}

void FieldSource::Read(glm::vec3& value) const {
    if (!ReadNumbers(text, &value.x, 3))
        Fail("three numbers");
}

void FieldSource::Read(glm::vec4& value) const {
    glm::vec2 both;
    if (ReadNumbers(text, &both.x, 2))
        value = {both, both};
    else if (!ReadNumbers(text, &value.x, 4))
        Fail("four numbers, or two that are repeated");
}

void FieldSource::Read(Color& value) const {
    const std::optional<Color> color = text.starts_with('#') ? Color::FromHex(text) : Theme::FindColor(text);
    if (!color)
        Fail("a colour as #RRGGBB, or the name of one in the theme");
    value = *color;
}

void FieldSource::Read(AssetPath& value) const {
    value.path = Trimmed(text);
    if (!value.path.empty() && !AssetFiles::Find(value.path))
        reader.Fail(ElementOf(element), "there is no file \"" + value.path + '"');
}

int FieldSource::ReadName(const EnumNameList& names) const {
    const auto isMeant = [this](std::string_view name) {
        return !name.empty() && !text.empty() && name.substr(1) == text.substr(1) &&
               Lowered(name.substr(0, 1)) == Lowered(text.substr(0, 1));
    };
    if (const auto found = std::ranges::find_if(names, isMeant); found != names.end())
        return static_cast<int>(found - names.begin());
    std::string expected;
    for (const std::string_view name : names)
        if (!name.empty())
            expected += (expected.empty() ? "one of " : ", ") + Lowered(name.substr(0, 1)) +
                        std::string(name.substr(1));
    Fail(expected);
}

void FieldSource::ReadReference(void* slot, bool (*set)(void*, SceneObject&)) const {
    reader.NoteReference(slot, set, Trimmed(text), ElementOf(element));
}

void FieldSource::ReadFields(const ClassDescription& known, void* record) const {
    reader.ReadFields(ElementOf(element), known, record);
}

void FieldSource::Fail(std::string_view expected) const {
    reader.Fail(ElementOf(element),
                "expected " + std::string(expected) + ", found \"" + std::string(text) + "\"");
}
