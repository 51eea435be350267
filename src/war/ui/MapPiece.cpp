#include "war/ui/MapPiece.h"

#include "platform/scene/Transform.h"
#include "platform/ui/RectTransform.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"

const RectTransform& MapPiece::ReadablePart() const {
    return RectTransform::Of(Object());
}

std::optional<glm::vec3> MapPiece::PlaceOf(const Ref<WarToken>& unit) {
    return unit ? std::optional(unit->Transform().Position()) : std::nullopt;
}

std::optional<glm::vec3> MapPiece::PlaceOf(const Ref<WarTile>& tile) {
    return tile ? std::optional(tile->GetTilePosition()) : std::nullopt;
}
