#include "ui/story/SoftEdge.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/ui/RectTransform.h"

#include <cstdint>

static const ComponentClass<SoftEdge> registration("SoftEdge");

void SoftEdge::Describe(Description<SoftEdge>& description) {
    description.Inherits<Graphic>().Field("isAtBottom", &SoftEdge::isAtBottom);
}

void SoftEdge::Draw(Renderer& renderer, const Brush& brush) const {
    const Rectangle area = Rect().LaidOutArea();
    const std::uint32_t paper = GetColor().ToBytes();
    const std::uint32_t nothing = GetColor().WithAlpha(0.0f).ToBytes();
    const std::uint32_t low = isAtBottom ? paper : nothing;
    const std::uint32_t high = isAtBottom ? nothing : paper;
    const Vertex corners[] = {{area.low, glm::vec2(0.0f), low},
                              {{area.low.x, area.high.y}, glm::vec2(0.0f), high},
                              {area.high, glm::vec2(0.0f), high},
                              {{area.high.x, area.low.y}, glm::vec2(0.0f), low}};
    constexpr std::uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    renderer.Draw(corners, triangles, brush);
}
