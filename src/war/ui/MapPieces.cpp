#include "war/ui/MapPieces.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/PanelPositionHelper.h"
#include "war/ui/MapPiece.h"

static const ComponentClass<MapPieces> registration("MapPieces");

void MapPieces::Describe(Description<MapPieces>&) {}

void MapPieces::OnSwitchedOn() {
    Camera::OnUpdated().Add(this, &MapPieces::Place);
}

void MapPieces::OnSwitchedOff() {
    Camera::OnUpdated().Remove(this, &MapPieces::Place);
}

void MapPieces::Place() {
    std::vector<PanelPositionHelper::Placement> placements;
    for (SceneObject* child : Object().Children()) {
        const MapPiece* piece = child->IsActive() ? child->Get<MapPiece>() : nullptr;
        if (const std::optional<glm::vec3> place = piece ? piece->PlaceOnMap() : std::nullopt)
            placements.push_back({&RectTransform::Of(*child), *place});
    }
    PanelPositionHelper::ShowOnPositions(RectTransform::Of(Object()), placements);
}
