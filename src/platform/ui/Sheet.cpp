#include "platform/ui/Sheet.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Surroundings.h"

#include <algorithm>
#include <cmath>
#include <iterator>

static const ComponentClass<Sheet> registration;

namespace {

// In parts of its reach: how much lower than the sheet the shadow lies, and how much narrower it is.
constexpr float shadowDrop = 0.45f;
constexpr float shadowInset = 0.3f;

// How a shadow grows from one side and fades to the other, with the grid lines that show it. The edges of the
// sheet are among them.
struct FallOff {
    static constexpr int steps = 6;
    static constexpr int count = 2 * steps + 2;

    FallOff(float low, float high, float reach, float edgeLow, float edgeHigh)
        : low(low), high(high), reach(reach) {
        const float middle = (low + high) * 0.5f;
        for (int i = 0; i < steps; ++i) {
            const float beyond = reach * (1.0f - 1.5f * static_cast<float>(i) / (steps - 1));
            lines[i] = std::min(low - beyond, middle);
            lines[steps + i] = std::max(high + beyond, middle);
        }
        lines[2 * steps] = edgeLow;
        lines[2 * steps + 1] = edgeHigh;
        std::sort(std::begin(lines), std::end(lines));
    }
    float StrengthAt(float place) const {
        const float inside = std::min(place - low, high - place);
        const float part = std::clamp((inside + reach) / (reach * 1.5f), 0.0f, 1.0f);
        return part * part * (3.0f - 2.0f * part);
    }

    float low, high, reach;
    float lines[count];
};

// Lines in pixels of the screen: left, top, right, bottom.
void DrawLines(Renderer& renderer, const Rectangle& area, const glm::vec4& widths, const Brush& brush) {
    const glm::vec2 low = area.low + glm::vec2(widths.x, widths.w);
    const glm::vec2 high = area.high - glm::vec2(widths.z, widths.y);
    const Rectangle lines[] = {
        {area.low, {low.x, area.high.y}},
        {{low.x, high.y}, {high.x, area.high.y}},
        {{high.x, area.low.y}, area.high},
        {{low.x, area.low.y}, {high.x, low.y}},
    };
    for (const Rectangle& line : lines)
        if (!line.IsEmpty())
            renderer.DrawRectangle(line, brush);
}

// At least one pixel, where there is a line at all.
float WholePixels(float width, float scale) {
    return width > 0.0f ? std::max(std::round(width * scale), 1.0f) : 0.0f;
}

} // namespace

void Sheet::Describe(Description<Sheet>& description) {
    description.Inherits<Graphic>()
        .Fields<&Sheet::border, &Sheet::edges, &Sheet::innerLine, &Sheet::innerDistance, &Sheet::shadow>();
}

Rectangle Sheet::DrawnArea() const {
    const Rectangle area = Graphic::DrawnArea();
    const float reach = shadow * (1.0f + shadowDrop);
    return {area.low - reach, area.high + reach};
}

void Sheet::Draw(Renderer& renderer, const Brush& given) const {
    if (shadow > 0.0f)
        DrawShadow(renderer, given);

    Brush brush = given;
    Rectangle area = Rect().LaidOutArea();
    float scale = 1.0f;
    const bool isUpright = given.place[0].y == 0.0f && given.place[1].x == 0.0f;
    if (isUpright) {
        scale = std::abs(given.place[0].x);
        area = Around(area, given.place);
        area = {glm::round(area.low), glm::round(area.high)};
        brush.place = glm::mat3x2(1.0f);
    }
    const auto lines = [&](const glm::vec4& widths) {
        return glm::vec4(WholePixels(widths.x, scale), WholePixels(widths.y, scale),
                         WholePixels(widths.z, scale), WholePixels(widths.w, scale));
    };

    brush.tint = Color(glm::vec4(given.tint) * GetColor() * Tint());
    if (brush.tint.a > 0.0f)
        renderer.DrawRectangle(area, brush);
    brush.tint = Color(glm::vec4(given.tint) * border);
    DrawLines(renderer, area, lines(edges), brush);
    if (innerDistance <= 0.0f)
        return;
    const glm::vec2 inset(std::round(innerDistance * scale));
    brush.tint = Color(glm::vec4(given.tint) * innerLine);
    DrawLines(renderer, {area.low + inset, area.high - inset}, lines(glm::vec4(1.0f)), brush);
}

void Sheet::DrawShadow(Renderer& renderer, const Brush& given) const {
    const Rectangle area = Rect().LaidOutArea();
    if (shadowCorners.empty() || area != shadowArea) {
        shadowArea = area;
        BuildShadow();
    }
    renderer.Draw(shadowCorners, shadowTriangles, given);
}

// A grid whose strength falls off towards all sides. It leaves the sheet itself out, which may be
// see-through.
void Sheet::BuildShadow() const {
    constexpr float strength = 0.42f;
    const Rectangle& area = shadowArea;
    const float inset = shadow * shadowInset;
    const float drop = shadow * shadowDrop;
    const FallOff across(area.low.x + inset, area.high.x - inset, shadow, area.low.x, area.high.x);
    const FallOff down(area.low.y + inset - drop, area.high.y - inset - drop, shadow, area.low.y,
                       area.high.y);

    shadowCorners.clear();
    shadowTriangles.clear();
    for (int y = 0; y < FallOff::count; ++y)
        for (int x = 0; x < FallOff::count; ++x) {
            const glm::vec2 place(across.lines[x], down.lines[y]);
            const float alpha = strength * across.StrengthAt(place.x) * down.StrengthAt(place.y);
            shadowCorners.push_back({place, glm::vec2(0.0f), Color(0.12f, 0.1f, 0.08f, alpha).ToBytes()});
            if (x == 0 || y == 0 ||
                area.Contains({(across.lines[x - 1] + place.x) * 0.5f, (down.lines[y - 1] + place.y) * 0.5f}))
                continue;
            const auto here = static_cast<std::uint16_t>(y * FallOff::count + x);
            const auto below = static_cast<std::uint16_t>(here - FallOff::count);
            const auto left = static_cast<std::uint16_t>(here - 1);
            const auto corner = static_cast<std::uint16_t>(below - 1);
            shadowTriangles.insert(shadowTriangles.end(), {corner, below, here, corner, here, left});
        }
}
