#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

class Canvas;

// Lets the canvas beside it follow the player's choice of interface size.
class ScalableCanvas : public Component {
public:
    static void Describe(Description<ScalableCanvas>& description);

    Canvas* GetCanvasScaler() const;
    void SetCanvasReferenceScale(float x, float y);
};
