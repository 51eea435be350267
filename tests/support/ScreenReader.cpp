#include "support/ScreenReader.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Sheet.h"
#include "platform/ui/Surroundings.h"
#include "platform/ui/Text.h"

#include <glm/common.hpp>

#include <algorithm>
#include <sstream>

namespace {

constexpr float faintest = 0.1f; // opacity that still counts as seen

struct SeenText {
    const Text* text;
    Rectangle area; // on the screen
    std::string words;
};

Rectangle WholeScreen() {
    return {{0.0f, 0.0f}, glm::vec2(Screen::Size())};
}

// The part of a rectangle that is on the screen and inside its masks; empty for what is faded out.
Rectangle SeenArea(const RectTransform& rect, const Rectangle& area) {
    const Surroundings above = Surroundings::Of(rect);
    const Surroundings here = above.Below(rect);
    if (here.opacity < faintest)
        return {};
    return Around(area, here.place).Common(above.clip).Common(WholeScreen());
}

// A text that is still being written counts as far as it has come.
std::string SeenWords(const Text& text) {
    const std::string& words = text.VisibleText();
    const float revealed = text.RevealedCharacters();
    if (revealed >= static_cast<float>(text.CharacterCount()))
        return words;
    std::size_t end = 0;
    for (int count = 0; end < words.size(); ++end)
        if (BeginsCharacter(words[end]) && ++count > static_cast<int>(revealed))
            break;
    return words.substr(0, end);
}

std::vector<SeenText> SeenTexts() {
    std::vector<SeenText> seen;
    for (const Text* text : Scenes::FindAll<Text>()) {
        if (!text->IsOn() || text->Opacity() < faintest)
            continue;
        const Rectangle area = SeenArea(text->Rect(), text->Rect().Area());
        std::string words = SeenWords(*text);
        if (!area.IsEmpty() && !words.empty())
            seen.push_back({text, area, std::move(words)});
    }
    return seen;
}

// Where it begins, in the text's own rectangle.
Rectangle PlaceOf(const TextLink& link, const Text& text) {
    const Rectangle& first = link.rectangles.front();
    const glm::vec2 origin = text.TextOrigin();
    return {first.low + origin, first.high + origin};
}

std::vector<ScreenReader::Place> FindLinks(const SeenText& seen, std::string_view name) {
    std::vector<ScreenReader::Place> places;
    for (const TextLink& link : seen.text->Links())
        if (link.words == name && !link.rectangles.empty())
            places.push_back({&seen.text->Object(), SeenArea(seen.text->Rect(), PlaceOf(link, *seen.text))});
    return places;
}

float WidestWord(const Text& text) {
    TextLayout word;
    word.SetStyle(text.Style());
    float widest = 0.0f;
    std::istringstream words(text.VisibleText());
    for (std::string next; words >> next;) {
        word.SetMarkup(next);
        widest = std::max(widest, word.PreferredWidth());
    }
    return widest;
}

// Letters stand in lines with room above and below, which may stick out.
const char* MisfitInPlace(const Text& text) {
    if (text.Object().Parent()->Get<Mask>())
        return nullptr;
    const glm::vec2 size = text.Rect().Size();
    if ((text.Wraps() ? WidestWord(text) : text.PreferredWidth()) > size.x + 1.0f)
        return "is too wide";
    return text.HeightFor(size.x) > size.y + 0.8f * text.FontSize() ? "is too high" : nullptr;
}

// What scrolls may be anywhere.
const char* MisfitOnSheet(const Text& text) {
    const Rectangle area = SeenArea(text.Rect(), text.Rect().Area());
    SceneObject* above = &text.Object();
    while (above && !above->Get<Mask>() && !above->Get<Sheet>() && !above->Get<Canvas>())
        above = above->Parent();
    if (!above || above->Get<Mask>())
        return nullptr;
    const Rectangle whole =
        Around(text.Rect().Area(), Surroundings::Of(text.Rect()).Below(text.Rect()).place);
    const bool isWhole = area.Height() > whole.Height() - 2.0f && area.Width() > whole.Width() - 2.0f;
    if (!isWhole && !text.Object().GetInParents<Mask>())
        return "is cut off";
    if (!above->Get<Sheet>())
        return nullptr;
    const RectTransform& sheet = RectTransform::Of(*above);
    const float center = sheet.FromSpaceOf(text.Rect(), text.Rect().Area().Center()).y;
    const float half = text.Rect().Height() * 0.5f;
    const float out = std::max(sheet.Area().low.y - (center - half), center + half - sheet.Area().high.y);
    return out > 0.8f * text.FontSize() ? "leaves its sheet" : nullptr;
}

bool IsCovered(const Selectable& control) {
    SceneObject& object = control.Object();
    const RectTransform& rect = RectTransform::Of(object);
    const Rectangle area = SeenArea(rect, rect.Area());
    if (area.IsEmpty() || !control.CanInteract())
        return false;
    const SceneObject* hit = Pointer::InterfaceAt(area.Center());
    return hit && !hit->IsBelow(object) && !ScreenReader::LeadsOn(*hit) &&
           hit->GetInParents<Canvas>() == object.GetInParents<Canvas>();
}

bool EndsWithPath(const std::string& path, std::string_view end) {
    return path.ends_with(end) && (path.size() == end.size() || path[path.size() - end.size() - 1] == '/');
}

std::optional<ScreenReader::Place> PlaceOf(SceneObject& object) {
    if (const auto* rect = dynamic_cast<RectTransform*>(&object.Transform())) {
        const Rectangle area = SeenArea(*rect, rect->Area());
        if (area.IsEmpty())
            return std::nullopt;
        return ScreenReader::Place{&object, area};
    }
    const Camera* camera = Camera::Main();
    if (!camera)
        return std::nullopt;
    const glm::vec2 point(camera->ToScreen(object.Transform().Position()));
    if (!WholeScreen().Contains(point))
        return std::nullopt;
    return ScreenReader::Place{&object, {point, point}};
}

void FindByPath(SceneObject& object, std::string_view name, std::vector<ScreenReader::Place>& places) {
    if (!object.IsActiveInTree())
        return;
    if (object.Name() == name || (name.ends_with('/' + object.Name()) && EndsWithPath(object.Path(), name)))
        if (const std::optional<ScreenReader::Place> place = PlaceOf(object))
            places.push_back(*place);
    for (SceneObject* child : object.Children())
        FindByPath(*child, name, places);
}

void DescribeTree(const SceneObject& object, const std::string& indent, std::string& tree) {
    tree += indent + (object.IsActive() ? object.Name() : "(" + object.Name() + ")");
    for (const Component* component : object.Components()) {
        const ComponentType* type = ComponentType::Of(*component);
        if (type && type->name != "Transform" && type->name != "RectTransform")
            tree += " " + std::string(component->IsEnabled() ? "" : "-") + std::string(type->name);
        if (const auto* text = dynamic_cast<const Text*>(component))
            tree += " \"" + text->VisibleText() + "\"";
    }
    tree += "\n";
    for (const SceneObject* child : object.Children())
        DescribeTree(*child, indent + "  ", tree);
}

} // namespace

std::vector<ScreenReader::Place> ScreenReader::Find(std::string_view name) {
    std::vector<Place> places, links, parts;
    for (const SeenText& seen : SeenTexts()) {
        const std::vector<Place> linked = FindLinks(seen, name);
        if (seen.words == name && linked.empty())
            places.push_back({&seen.text->Object(), seen.area});
        else if (seen.words != name && seen.words.find(name) != std::string::npos)
            parts.push_back({&seen.text->Object(), seen.area});
        // A text that is nothing but a link may be wider than its words.
        std::ranges::copy(linked, std::back_inserter(seen.words == name ? places : links));
    }
    places.insert(places.end(), links.begin(), links.end());
    for (SceneObject* root : Scenes::Roots())
        FindByPath(*root, name, places);
    places.insert(places.end(), parts.begin(), parts.end());
    return places;
}

bool ScreenReader::Shows(std::string_view text) {
    return std::ranges::any_of(
        SeenTexts(), [text](const SeenText& seen) { return seen.words.find(text) != std::string::npos; });
}

std::optional<std::pair<float, float>> ScreenReader::SeenPart(const Text& text) {
    if (text.RevealedCharacters() < static_cast<float>(text.CharacterCount()))
        return std::nullopt;
    const Rectangle seen = SeenArea(text.Rect(), text.Rect().Area());
    if (seen.IsEmpty())
        return std::nullopt;
    const Rectangle whole =
        Around(text.Rect().Area(), Surroundings::Of(text.Rect()).Below(text.Rect()).place);
    return std::pair((whole.high.y - seen.high.y) / whole.Height(),
                     (whole.high.y - seen.low.y) / whole.Height());
}

std::string ScreenReader::Describe() {
    std::vector<SeenText> seen = SeenTexts();
    std::ranges::stable_sort(
        seen, [](const SeenText& a, const SeenText& b) { return a.area.high.y > b.area.high.y; });
    std::string description;
    for (const SeenText& text : seen)
        description += "  \"" + text.words + "\"\n";
    if (const SceneObject* selected = Selection::Current())
        description += "  selected: " + selected->Path() + "\n";
    return description.empty() ? "  nothing that can be read\n" : description;
}

bool ScreenReader::LeadsOn(const SceneObject& object) {
    return object.Path().find("Lower Edge/More") != std::string::npos;
}

std::vector<std::string> ScreenReader::Misfits() {
    std::vector<std::string> misfits;
    for (const SeenText& seen : SeenTexts()) {
        const Canvas* canvas = seen.text->Object().GetInParents<Canvas>();
        if (canvas && canvas->SortingOrder() < 0) // written on the map
            continue;
        const char* misfit = MisfitInPlace(*seen.text);
        if (!misfit)
            misfit = MisfitOnSheet(*seen.text);
        if (misfit)
            misfits.push_back(seen.text->Object().Path() + " " + misfit + ": \"" + seen.words + "\"");
    }
    for (const Selectable* control : Selectable::All())
        if (IsCovered(*control))
            misfits.push_back(control->Object().Path() + " can't be pressed");
    return misfits;
}

std::string ScreenReader::Tree() {
    std::string tree;
    for (const SceneObject* root : Scenes::Roots())
        DescribeTree(*root, "", tree);
    return tree;
}
