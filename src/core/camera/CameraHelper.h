#pragma once

#include "platform/graphics/Texture.h"

class Camera;

// Takes the picture that stands on the screen while a camera rests.
class CameraHelper {
public:
    // None without a screen. Only one picture is kept: the next one of the same size takes its place.
    static Ref<Texture> Snapshot(const Camera& camera);
};
