#include "platform/graphics/RenderTarget.h"

RenderTarget::RenderTarget(glm::ivec2 size, int samples)
    : size(size), samples(samples), picture(MakeShared<Texture>(glm::ivec2(0))) {
    picture->size = size;
    picture->isDrawnOnCard = true;
}

RenderTarget::~RenderTarget() = default;
