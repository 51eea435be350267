#include "war/ui/MapPieces.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelPositionHelper.h"
#include "war/ui/MapEdge.h"
#include "war/ui/MapPiece.h"

static const ComponentClass<MapPieces> registration;

// Plates stay where they are until somebody asks for them, and most never are.
static bool IsSeen(const RectTransform& piece) {
    const CanvasGroup* group = piece.SwitchedOn().group;
    return !group || group->Opacity() > 0.0f;
}

void MapPieces::Describe(Description<MapPieces>& description) {
    description.Fields<&MapPieces::mustBeReadable>();
}

void MapPieces::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &MapPieces::Place);
}

void MapPieces::OnSwitchedOff() {
    Camera::OnUpdated().Remove(this, &MapPieces::Place);
}

void MapPieces::Place() {
    std::vector<PanelPositionHelper::Placement> placements;
    for (SceneObject* child : Object().Children()) {
        if (!child->IsActive())
            continue;
        RectTransform& rect = RectTransform::Of(*child);
        const MapPiece* piece = IsSeen(rect) ? child->Get<MapPiece>() : nullptr;
        if (const std::optional<glm::vec3> place = piece ? piece->PlaceOnMap() : std::nullopt)
            placements.push_back({&rect, *place});
    }
    PanelPositionHelper::ShowOnPositions(RectTransform::Of(Object()), placements);
    if (mustBeReadable)
        for (const PanelPositionHelper::Placement& placement : placements)
            MapEdge::MoveClear(*placement.panel, placement.panel->Object().Get<MapPiece>()->ReadablePart());
}
