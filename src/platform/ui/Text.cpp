#include "platform/ui/Text.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/Font.h"
#include "platform/graphics/FontLibrary.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Window.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Surroundings.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<Text> registration;
static const FrameStep step(FramePhase::LateFrames, "sizes of letters", &Text::KeepAllReadable);

namespace {

float smallestPoints = 0.0f;

// <sprite name="attack"> is an icon like all others.
Ref<Texture> FindIcon(std::string_view name) {
    return Assets::Load<Texture>("loadable/Icons/" + std::string(name) + ".png");
}

struct SpriteSource {
    SpriteSource() { TextLayout::SetSpriteSource(&FindIcon); }
} const spriteSource;

} // namespace

void Text::Describe(Description<Text>& description) {
    description.Inherits<Graphic>()
        .Property("font", &Text::FontFamily, &Text::SetFontFamily)
        .Property("fontStyle", &Text::FontStyle, &Text::SetFontStyle)
        .Property("size", &Text::FontSize, &Text::SetFontSize)
        .Property("align", &Text::Alignment, &Text::SetAlignment)
        .Field("valign", &Text::verticalAlignment)
        .Property("lineHeight", &Text::LineHeight, &Text::SetLineHeight)
        .Property("spacing", &Text::Spacing, &Text::SetSpacing)
        .Property("paragraphIndent", &Text::ParagraphIndent, &Text::SetParagraphIndent)
        .Property("wraps", &Text::Wraps, &Text::SetWraps)
        .Property("tags", &Text::HasTags, &Text::SetTags)
        .Property("text", &Text::GetText, &Text::SetText);
}

Text::Text() {
    color = TextStyle().color;
}

void Text::SetText(std::string markup) {
    if (markup == layout.Markup())
        return;
    layout.SetMarkup(std::move(markup));
    AskForRoom();
    onTextChanged.Raise();
}

const Font& Text::GetFont() const {
    const Font* font = layout.Style().font;
    return font ? *font : FontLibrary::Default();
}

void Text::SetFont(const Font* font) {
    Change(&TextStyle::font, font);
}

std::string Text::FontFamily() const {
    return GetFont().Family();
}

std::string Text::FontStyle() const {
    return GetFont().Style();
}

void Text::SetFontFamily(std::string family) {
    const Font* font = FontLibrary::Find(family, fontStyle);
    if (!font)
        Console::Error(Object().Path() + ": there is no font \"" + family + "\".");
    SetFont(font);
}

void Text::SetFontStyle(std::string style) {
    fontStyle = std::move(style);
    SetFont(FontLibrary::Find(FontFamily(), fontStyle));
}

// --- how large it is

void Text::SetFontSize(float size) {
    fontSize = size;
    KeepReadable();
}

void Text::Shrink(float factor) {
    shrinking = factor;
    KeepReadable();
}

void Text::SetSmallestSize(float points) {
    smallestPoints = points;
}

void Text::OnSwitchedOn() {
    Graphic::OnSwitchedOn();
    KeepReadable();
}

void Text::KeepReadable() {
    const Canvas* canvas = smallestPoints > 0.0f ? Canvas::RootOf(Object()) : nullptr;
    const float smallest = canvas ? smallestPoints * Window::PixelsPerPoint() / canvas->Scale() : 0.0f;
    Change(&TextStyle::size, std::max(fontSize, smallest) * shrinking);
}

void Text::KeepAllReadable() {
    static long long followedChange = 0;
    const long long change = Layout::LastScreenChange();
    if (std::exchange(followedChange, change) == change)
        return;
    for (Text* text : Scenes::FindAll<Text>())
        text->KeepReadable();
}

void Text::SetColor(const Color& value) {
    Graphic::SetColor(value);
    TextStyle style = layout.Style();
    style.color = value;
    layout.SetStyle(style);
}

void Text::AskForRoom() {
    if (auto* rect = Object().Get<RectTransform>())
        rect->ContentChanged();
}

float Text::PreferredWidth() const {
    return std::ceil(layout.PreferredWidth());
}

float Text::HeightFor(float width) const {
    return layout.HeightFor(width);
}

const std::vector<TextLink>& Text::Links() const {
    layout.SetWidth(Rect().Width());
    return layout.Links();
}

glm::vec2 Text::TextOrigin() const {
    return OriginIn(Rect().Area());
}

glm::vec2 Text::OriginIn(const Rectangle& area) const {
    layout.SetWidth(area.Width());
    if (verticalAlignment == VerticalAlignment::Top)
        return {area.low.x, area.high.y};
    const float below = area.Height() - layout.Height();
    return {area.low.x,
            area.high.y - (verticalAlignment == VerticalAlignment::Middle ? below * 0.5f : below)};
}

Rectangle Text::DrawnArea() const {
    const Rectangle area = Graphic::DrawnArea();
    const glm::vec2 origin = OriginIn(area);
    const float beyond = FontSize() + (Wraps() ? 0.0f : layout.PreferredWidth());
    return {glm::min(area.low, origin - glm::vec2(0.0f, layout.Height())) - beyond,
            glm::max(area.high, origin) + beyond};
}

void Text::Draw(Renderer& renderer, const Brush& given) const {
    const glm::vec2 origin = OriginIn(Rect().LaidOutArea());
    Brush brush = given;
    brush.place = Combine(given.place, glm::mat3x2(1.0f, 0.0f, 0.0f, 1.0f, origin.x, origin.y));
    brush.tint = Color(glm::vec4(given.tint) * Tint());
    layout.Draw(renderer, brush);
}

int Text::LinkAt(glm::vec2 screenPoint) const {
    const glm::vec2 point = Rect().FromScreen(screenPoint) - TextOrigin();
    const TextLink* link = layout.LinkAt(point);
    return link ? static_cast<int>(link - layout.Links().data()) : -1;
}

Rectangle Text::CaretAt(int character) const {
    const glm::vec2 origin = TextOrigin();
    const Rectangle caret = layout.CaretAt(character);
    return {caret.low + origin, caret.high + origin};
}

int Text::CharacterNear(glm::vec2 point) const {
    return layout.ClusterNear(point - TextOrigin());
}
