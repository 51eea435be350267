#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Ref.h"

#include <glm/vec2.hpp>

class Mesh;
class Texture;

// One region, cut out of the mask of its map: only its own ground is drawn when it lights up.
struct RegionShape {
    // The mask has a palette, and in it the region's colour.
    RegionShape(const Texture& mask, const Color& color);

    // On a sheet as large as the mask's; its texture coordinates are those of the shares.
    Ref<Mesh> mesh;
    // How much of the ground around a pixel belongs to the region. The mask has hard edges, this has none.
    Ref<Texture> shares;
    // Width and height, of which 1 is the height of the mask.
    glm::vec2 size;
};
