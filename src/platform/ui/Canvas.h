#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

#include <utility>
#include <vector>

class RectTransform;
class Renderer;

// A layer of the interface that covers the screen. One inside another only lifts its part over all else
// there.
class Canvas : public Component {
public:
    static void Describe(Description<Canvas>& description);

    // Higher ones lie on top. An inner one counts from the canvas that it lies on, and never lies under it.
    void SetSortingOrder(int order) { sortingOrder = order; }
    // On the screen, with what it lies on.
    int SortingOrder() const { return Height().first; }

    // The size that the screen has at least, in canvas units, whatever its pixels: a larger one makes all
    // smaller. With a fixed scale it isn't used.
    const glm::vec2& ReferenceResolution() const { return referenceResolution; }
    void SetReferenceResolution(glm::vec2 size);
    // How much larger everything is than the reference resolution says.
    void SetMagnification(float factor);
    // Pixels for each canvas unit; 0 follows the reference resolution.
    float FixedScale() const { return fixedScale; }
    void SetFixedScale(float scale);

    // Pixels for each canvas unit, as it is now.
    float Scale() const;
    bool IsNested() const;
    RectTransform& Rect() const;

    // The canvas that an object is drawn on, with scaling of its own; none outside of canvases.
    static Canvas* RootOf(const SceneObject& object);
    // All that are switched on, the lowest first.
    static std::vector<Canvas*> InDrawingOrder();
    static void DrawAll(Renderer& renderer);

protected:
    std::unique_ptr<::Transform> MakeTransform() const override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    const Canvas* Outer() const;
    // Its order on the screen, and how many others it lies on: it is above them even when it counts as much.
    std::pair<int, int> Height() const;

    int sortingOrder = 0;
    glm::vec2 referenceResolution{1920.0f, 1080.0f};
    float magnification = 1.0f;
    float fixedScale = 0.0f;
};
