#pragma once

#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

#include <optional>

class RectTransform;
class WarTile;
class WarToken;

// A piece of the interface that belongs to a place of the war map, such as the plate of a unit. It stands in
// a holder with MapPieces, which keeps it there.
class MapPiece : public Component {
public:
    // None leaves it where it is.
    virtual std::optional<glm::vec3> PlaceOnMap() const = 0;
    // What nothing may cover, where its holder asks for that.
    virtual const RectTransform& ReadablePart() const;

protected:
    static std::optional<glm::vec3> PlaceOf(const Ref<WarToken>& unit);
    static std::optional<glm::vec3> PlaceOf(const Ref<WarTile>& tile);
};
