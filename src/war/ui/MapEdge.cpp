#include "war/ui/MapEdge.h"

#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

#include <algorithm>
#include <cmath>
#include <vector>

static const ComponentClass<MapEdge> registration;

namespace {

std::vector<MapEdge*> edges;

bool IsSeen(const MapEdge& edge) {
    const CanvasGroup* group = edge.Object().GetInParents<CanvasGroup>();
    return !group || group->Opacity() > 0.0f;
}

// The shorter one of two: toward the middle of the screen's height or of its width.
glm::vec2 WayOut(const Rectangle& area, const Rectangle& covered) {
    const glm::vec2 middle = glm::vec2(Screen::Size()) * 0.5f;
    const glm::vec2 way =
        glm::mix(covered.low - area.high, covered.high - area.low, glm::lessThan(covered.Center(), middle));
    return std::abs(way.x) < std::abs(way.y) ? glm::vec2(way.x, 0.0f) : glm::vec2(0.0f, way.y);
}

} // namespace

void MapEdge::Describe(Description<MapEdge>&) {}

void MapEdge::OnSwitchedOn() {
    edges.push_back(this);
}

void MapEdge::OnSwitchedOff() {
    std::erase(edges, this);
}

bool MapEdge::Covers(glm::vec2 place) {
    return std::ranges::any_of(edges, [place](const MapEdge* edge) {
        return IsSeen(*edge) && RectTransform::Of(edge->Object()).WorldArea().Contains(place);
    });
}

void MapEdge::MoveClear(RectTransform& piece, const RectTransform& part) {
    for (const MapEdge* edge : edges) {
        const Rectangle covered = RectTransform::Of(edge->Object()).WorldArea();
        const Rectangle area = part.WorldArea();
        if (!IsSeen(*edge) || area.Common(covered).IsEmpty())
            continue;
        const RectTransform& holder = *piece.ParentRect();
        piece.SetAnchoredPosition(piece.AnchoredPosition() + holder.FromScreen(WayOut(area, covered)) -
                                  holder.FromScreen({0.0f, 0.0f}));
    }
}
