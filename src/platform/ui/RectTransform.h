#pragma once

#include "platform/graphics/Rectangle.h"
#include "platform/scene/Transform.h"

#include <glm/mat3x2.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <array>
#include <memory>
#include <vector>

class Canvas;
class CanvasGroup;
class Graphic;
class Mask;

// Where a rectangle is fixed to its parent, as panel files say it in one word. The pivot goes along.
enum class Anchor {
    Custom, // the anchors are given one by one
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
    FillTop, // a strip along the whole edge
    FillBottom,
    FillLeft,
    FillRight,
    FillWidth,
    FillHeight,
    Fill
};

// Which sides of a rectangle follow what it holds: a text, a picture or a layout group.
enum class Fit { None, Width, Height, Both };

// The rectangle of an interface object. World space is the screen's here: pixels from the bottom left.
//
// Its edges hang on anchors in the parent's rectangle, unless the parent has a layout group: then the group
// decides, and asks for the minimum and preferred sizes given here or found in the content. A size or place
// that is read is always the laid-out one, also right after a change.
class RectTransform final : public Transform {
public:
    static constexpr float unset = -1.0f;

    static void Describe(Description<RectTransform>& description);

    void SetAnchor(Anchor anchor);

    // Fractions of the parent's rectangle. Setting them or the pivot keeps anchored position and size delta.
    const glm::vec2& AnchorMinimum() const { return anchorMinimum; }
    const glm::vec2& AnchorMaximum() const { return anchorMaximum; }
    const glm::vec2& Pivot() const { return pivot; }
    void SetAnchors(glm::vec2 minimum, glm::vec2 maximum);
    void SetPivot(glm::vec2 value);

    // From the anchors to the pivot. In a layout group: from the group's top left corner.
    glm::vec2 AnchoredPosition() const;
    void SetAnchoredPosition(glm::vec2 value);
    // What the size has more than the anchors are apart: the size itself when they are one point.
    const glm::vec2& SizeDelta() const { return sizeDelta; }
    void SetSizeDelta(glm::vec2 value);
    // How far the edges lie inside the anchors: left, top, right, bottom.
    glm::vec4 Margins() const;
    void SetMargins(glm::vec4 value);

    glm::vec2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    // With the anchors as they are.
    void SetSize(glm::vec2 value);
    void SetWidth(float value);
    void SetHeight(float value);

    const glm::vec3& LocalPosition() const override;
    void SetLocalPosition(const glm::vec3& position) override;

    // What a layout group gives this at least, and what it gives when there is room. Where they are unset,
    // the size delta decides, and where that is 0 the content.
    const glm::vec2& MinimumSize() const { return minimumSize; }
    const glm::vec2& PreferredSize() const { return preferredSize; }
    void SetMinimumSize(glm::vec2 value);
    void SetPreferredSize(glm::vec2 value);
    // Its share of the room that a row or column has left over.
    float Growth() const { return growth; }
    // Placed by its anchors although the parent has a layout group.
    bool IsFree() const { return isFree; }

    // In its own space, whose origin is the pivot.
    Rectangle Area() const;
    // In the space of the parent's pivot, upright around a turned one.
    Rectangle AreaInParent() const;
    // Pixels of the screen: bottom left, top left, top right, bottom right.
    std::array<glm::vec2, 4> WorldCorners() const;
    // Upright around the corners.
    Rectangle WorldArea() const;

    // Between the screen's pixels and this rectangle's own space.
    glm::vec2 FromScreen(glm::vec2 screenPoint) const;
    glm::vec2 ToScreen(glm::vec2 point) const;
    // A point of another rectangle's space in this one's.
    glm::vec2 FromSpaceOf(const RectTransform& other, glm::vec2 point) const;

    // Every object on a canvas has one.
    static RectTransform& Of(SceneObject& object);
    // None for what stands in the world.
    static RectTransform* Find(SceneObject& object);
    RectTransform* ParentRect() const;

    // Whether a layout group has to keep to a width or height that was written here.
    bool HasOwnWidth() const;
    bool HasOwnHeight() const;

    // What this holds asks for another size now.
    void ContentChanged();
    // Its layout group changed, or what that one places.
    void ChildrenChanged();

    // What is switched on here, for those who draw and hit it.
    struct Parts {
        std::vector<Graphic*> graphics;
        CanvasGroup* group = nullptr;
        Mask* mask = nullptr;
        Canvas* canvas = nullptr;
    };
    Parts& SwitchedOn() { return parts; }
    const Parts& SwitchedOn() const { return parts; }
    // From its own space to the parent's, flat. Only what the layout has found so far.
    glm::mat3x2 FlatMatrix() const;
    Rectangle LaidOutArea() const { return {-pivot * size, (1.0f - pivot) * size}; }

protected:
    glm::mat4 LocalMatrix() const override;
    std::unique_ptr<::Transform> MakeForChild() const override;
    void OnChildrenChanged() override { ChildrenChanged(); }

private:
    friend class Layout;

    void PlaceChanged();
    // For panel files, which set what is written there and nothing that the layout has found.
    Anchor NamedAnchor() const { return Anchor::Custom; }

    glm::vec2 anchorMinimum{0.5f};
    glm::vec2 anchorMaximum{0.5f};
    glm::vec2 pivot{0.5f};
    glm::vec2 anchoredPosition{0.0f};
    glm::vec2 sizeDelta{0.0f};
    glm::vec2 minimumSize{unset};
    glm::vec2 preferredSize{unset};
    float growth = 0.0f;
    Fit fit = Fit::None;
    bool isFree = false;
    Parts parts;

    // What the layout has found.
    glm::vec2 size{0.0f};
    glm::vec3 place{0.0f};
    float canvasScale = 1.0f; // of a canvas that stands on the screen itself
    bool isInGroup = false;
    bool mustArrange = true;      // its children must be placed again
    bool mustArrangeBelow = true; // those of something below it
    // The layout's changes that this has followed last.
    long long currentSince = -1;
    long long placedAsRootSince = -1;
    float measuredWidth = unset;
    float measuredHeight = unset;
    float measuredHeightFor = unset;
};
