#include "platform/ui/TextHalo.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Surroundings.h"
#include "platform/ui/Text.h"

#include <glm/trigonometric.hpp>

#include <cmath>

static const ComponentClass<TextHalo> registration;

void TextHalo::Describe(Description<TextHalo>& description) {
    description.Inherits<Graphic>().Fields<&TextHalo::width>();
}

Rectangle TextHalo::DrawnArea() const {
    const Text* text = Object().Get<Text>();
    const Rectangle area = text ? text->DrawnArea() : Graphic::DrawnArea();
    return {area.low - width, area.high + width};
}

void TextHalo::Draw(Renderer& renderer, const Brush& given) const {
    const Text* text = Object().Get<Text>();
    if (!text)
        return;
    layout.SetMarkup(text->GetText());
    TextStyle style = text->Style();
    style.color = GetColor();
    layout.SetStyle(style);
    layout.SetWidth(Rect().LaidOutArea().Width());

    constexpr int copies = 8;
    const glm::vec2 origin = text->TextOrigin();
    for (int i = 0; i < copies; ++i) {
        const float angle = glm::radians(360.0f / copies * static_cast<float>(i));
        const glm::vec2 place = origin + glm::vec2(std::cos(angle), std::sin(angle)) * width;
        Brush brush = given;
        brush.place = Combine(given.place, glm::mat3x2(1.0f, 0.0f, 0.0f, 1.0f, place.x, place.y));
        layout.Draw(renderer, brush);
    }
}
