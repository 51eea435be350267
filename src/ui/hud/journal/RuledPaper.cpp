#include "ui/hud/journal/RuledPaper.h"

#include "platform/graphics/Font.h"
#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"

#include <cmath>

static const ComponentClass<RuledPaper> registration;

namespace {

constexpr float belowBaseline = 0.08f; // times the size of the letters
constexpr float marginGap = 4.0f;

} // namespace

void RuledPaper::Describe(Description<RuledPaper>& description) {
    description.Inherits<Graphic>()
        .Fields<&RuledPaper::text, &RuledPaper::marginColor, &RuledPaper::margin>();
}

float RuledPaper::Distance() const {
    return text->Style().lineHeight * text->Style().size;
}

float RuledPaper::FirstRule() const {
    const Font& font = text->GetFont();
    const float size = text->Style().size;
    const float baseline = (Distance() + (font.Ascent() - font.Descent()) * size) * 0.5f;
    return baseline + belowBaseline * size;
}

void RuledPaper::Draw(Renderer& renderer, const Brush& given) const {
    const Rectangle area = Rect().LaidOutArea();
    const float scale = std::abs(given.place[0].x);
    if (scale == 0.0f || Distance() <= 0.0f)
        return;
    // Whole pixels of the screen: a line between two would be pale and wide.
    const float pixel = 1.0f / scale;
    const auto sharp = [&](float place, int axis) {
        const float onScreen = place * scale + given.place[2][axis];
        return (std::round(onScreen) - given.place[2][axis]) / scale;
    };
    Brush brush = given;
    brush.tint = Color(glm::vec4(given.tint) * GetColor());
    for (float down = FirstRule(); down < area.Height(); down += Distance()) {
        const float y = sharp(area.high.y - down, 1);
        renderer.DrawRectangle({{area.low.x, y - pixel}, {area.high.x, y}}, brush);
    }
    brush.tint = Color(glm::vec4(given.tint) * marginColor);
    for (const float across : {margin, margin + marginGap}) {
        const float x = sharp(area.low.x + across, 0);
        renderer.DrawRectangle({{x, area.low.y}, {x + pixel, area.high.y}}, brush);
    }
}
