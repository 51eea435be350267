#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Measured.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <vector>

class RectTransform;

// Where children lie in a group that has room left, and lines of unequal length in it.
enum class Placement { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };

// Places the children of its object, in their order or the other way round. Inactive and free ones are left
// out.
class LayoutGroup : public Component, public Measured {
public:
    static void Describe(Description<LayoutGroup>& description);

    // May be negative: then the children overlap.
    float Spacing() const { return spacing.x; }
    void SetSpacing(float value);
    void SetPlacement(Placement value);

    virtual void PlaceChildren(glm::vec2 size) const = 0;

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

    // A length along the group that may give way or grow.
    struct Share {
        float length;
        float minimum;
        float growth;
    };
    // Spreads what is left over, or missing, and answers what is still left.
    static float ShareRoom(std::vector<Share>& shares, float room);

    std::vector<RectTransform*> Placed() const;
    void Changed();
    // The part of the free room that comes before the content: 0, a half or 1, from the left and from the
    // top.
    glm::vec2 Before() const;
    glm::vec2 PaddingSize() const { return {padding.x + padding.z, padding.y + padding.w}; }
    glm::vec2 Inside(glm::vec2 size) const { return size - PaddingSize(); }

    glm::vec2 spacing{0.0f};
    glm::vec4 padding{0.0f}; // left, top, right, bottom
    Placement placement = Placement::TopLeft;
    bool isReversed = false; // the last child comes first: where they overlap it lies on top
};
