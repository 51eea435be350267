#pragma once

#include "platform/graphics/Texture.h"
#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

class Image;

// The picture of the map that stands in for it while a panel covers the screen and the map isn't drawn.
class PauseRenderTexture : public Component {
public:
    static void Describe(Description<PauseRenderTexture>& description);

    void TogglePauseRenderTexture(bool state, const Ref<Texture>& texture = nullptr);
    glm::vec2 GetRectTransformSize() const;

private:
    Ref<Image> pauseImage;
};
