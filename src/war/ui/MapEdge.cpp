#include "war/ui/MapEdge.h"

#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"

#include <vector>

static const ComponentClass<MapEdge> registration("MapEdge");

namespace {

std::vector<MapEdge*> edges;

bool IsSeen(const MapEdge& edge) {
    const CanvasGroup* group = edge.Object().GetInParents<CanvasGroup>();
    return !group || group->Opacity() > 0.0f;
}

} // namespace

void MapEdge::Describe(Description<MapEdge>&) {}

void MapEdge::OnSwitchedOn() {
    edges.push_back(this);
}

void MapEdge::OnSwitchedOff() {
    std::erase(edges, this);
}

void MapEdge::MoveClear(RectTransform& piece) {
    const float middle = static_cast<float>(Screen::Size().y) * 0.5f;
    for (const MapEdge* edge : edges) {
        const Rectangle covered = RectTransform::Of(edge->Object()).WorldArea();
        const Rectangle area = piece.WorldArea();
        if (!IsSeen(*edge) || area.Common(covered).IsEmpty())
            continue;
        const float way =
            covered.Center().y < middle ? covered.high.y - area.low.y : covered.low.y - area.high.y;
        const RectTransform& holder = *piece.ParentRect();
        piece.SetAnchoredPosition(piece.AnchoredPosition() + holder.FromScreen({0.0f, way}) -
                                  holder.FromScreen({0.0f, 0.0f}));
    }
}
