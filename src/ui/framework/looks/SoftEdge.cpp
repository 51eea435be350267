#include "ui/framework/looks/SoftEdge.h"

#include "platform/graphics/Renderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <cstdint>

static const ComponentClass<SoftEdge> registration;

void SoftEdge::Describe(Description<SoftEdge>& description) {
    description.Inherits<Graphic>().Fields<&SoftEdge::isAtBottom>().Operations<&SoftEdge::ReadOn>();
}

ScrollView& SoftEdge::View() const {
    return *Rect().ParentRect()->Object().Get<ScrollView>();
}

void SoftEdge::ReadOn() {
    View().ReadOn();
}

float SoftEdge::HiddenLength() const {
    const RectTransform& view = *Rect().ParentRect();
    const Rectangle shown = View().Content()->AreaInParent();
    return isAtBottom ? view.Area().low.y - shown.low.y : shown.high.y - view.Area().high.y;
}

void SoftEdge::OnLateFrame() {
    if (!layout.HasChanged())
        return;
    for (SceneObject* mark : Object().Children())
        mark->SetActive(HiddenLength() > ScrollView::edgeOfWords);
}

void SoftEdge::Draw(Renderer& renderer, const Brush& brush) const {
    const Rectangle area = Rect().LaidOutArea();
    const float strength = GetColor().a * std::clamp(HiddenLength() / area.Height(), 0.0f, 1.0f);
    if (strength == 0.0f)
        return;
    const std::uint32_t paper = GetColor().WithAlpha(strength).ToBytes();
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
