#pragma once

#include "platform/graphics/Texture.h"

#include <glm/vec2.hpp>

class Renderer;

// What the player sees: cameras first, the interface over them, once a frame.
//
// Without a window it still has a size, so that layout and rays are the same in tests.
class Screen {
public:
    static glm::ivec2 Size();
    // Only without a window, which otherwise says its own.
    static void SetSize(glm::ivec2 size);
    // As it is before anybody asks for more.
    static void Reset();

    // Called in every frame, between the cameras and the display.
    static void SetInterfacePainter(void (*paint)(Renderer& renderer));

    // How finely cameras draw: pixels for each one of the screen, and samples for each of those.
    static void SetCameraQuality(float scale, int samples);
    // How finely large pictures are kept: 0 wholly, at each step further at half the size.
    static void SetTextureDetail(int steps);
    // The size of a camera's picture, in its own pixels.
    static glm::ivec2 CameraSize();
    // What the main camera sees, as it stands on the screen, or saw last before it was switched off.
    static Ref<Texture> CameraPicture();
    // The same for good: what the camera sees from now on is drawn into another one.
    static Ref<Texture> TakeCameraPicture();

    // The last frame looked like the one before it: nothing was drawn or presented.
    static bool IsStill();
    // Whether every frame is drawn. Without it only what is captured is.
    static void SetDrawing(bool isOn);
    // Draws a frame now, outside the frame loop, and gives it back as a picture; none without a window.
    static Ref<Texture> Capture();
};
