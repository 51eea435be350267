#include "platform/ui/RectTransform.h"

#include "platform/scene/Description.h"
#include "platform/ui/Layout.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Surroundings.h"

#include <glm/gtc/matrix_transform.hpp>

#include <algorithm>
#include <stdexcept>
#include <typeinfo>

static const ComponentClass<RectTransform> registration;

namespace {

struct AnchorPlace {
    glm::vec2 minimum, maximum, pivot;
};

AnchorPlace PlaceOf(Anchor anchor) {
    switch (anchor) {
    case Anchor::TopLeft:
        return {{0, 1}, {0, 1}, {0, 1}};
    case Anchor::Top:
        return {{0.5, 1}, {0.5, 1}, {0.5, 1}};
    case Anchor::TopRight:
        return {{1, 1}, {1, 1}, {1, 1}};
    case Anchor::Left:
        return {{0, 0.5}, {0, 0.5}, {0, 0.5}};
    case Anchor::Right:
        return {{1, 0.5}, {1, 0.5}, {1, 0.5}};
    case Anchor::BottomLeft:
        return {{0, 0}, {0, 0}, {0, 0}};
    case Anchor::Bottom:
        return {{0.5, 0}, {0.5, 0}, {0.5, 0}};
    case Anchor::BottomRight:
        return {{1, 0}, {1, 0}, {1, 0}};
    case Anchor::FillTop:
        return {{0, 1}, {1, 1}, {0.5, 1}};
    case Anchor::FillBottom:
        return {{0, 0}, {1, 0}, {0.5, 0}};
    case Anchor::FillLeft:
        return {{0, 0}, {0, 1}, {0, 0.5}};
    case Anchor::FillRight:
        return {{1, 0}, {1, 1}, {1, 0.5}};
    case Anchor::FillWidth:
        return {{0, 0.5}, {1, 0.5}, {0.5, 0.5}};
    case Anchor::FillHeight:
        return {{0.5, 0}, {0.5, 1}, {0.5, 0.5}};
    case Anchor::Fill:
        return {{0, 0}, {1, 1}, {0.5, 0.5}};
    case Anchor::Center:
    case Anchor::Custom:
        break;
    }
    return {{0.5, 0.5}, {0.5, 0.5}, {0.5, 0.5}};
}

} // namespace

// Every step through the tree comes here, and a dynamic_cast would take many times as long.
RectTransform* RectTransform::Find(SceneObject& object) {
    ::Transform& transform = object.Transform();
    return typeid(transform) == typeid(RectTransform) ? static_cast<RectTransform*>(&transform) : nullptr;
}

RectTransform& RectTransform::Of(SceneObject& object) {
    if (RectTransform* rect = Find(object))
        return *rect;
    throw std::logic_error(object.Path() + " has a plain transform; on a canvas it needs a RectTransform.");
}

void RectTransform::Describe(Description<RectTransform>& description) {
    using Self = RectTransform;
    description.Property("anchor", &Self::NamedAnchor, &Self::SetAnchor)
        .Property("margins", &Self::Margins, &Self::SetMargins)
        .Fields<&Self::anchorMinimum, &Self::anchorMaximum, &Self::pivot>()
        .Field("size", &Self::sizeDelta)
        .Field("position", &Self::anchoredPosition)
        .Field("minimum", &Self::minimumSize)
        .Field("preferred", &Self::preferredSize)
        .Field("grow", &Self::growth)
        .Fields<&Self::fit>()
        .Field("free", &Self::isFree)
        .Property("rotation", &Self::LocalRotation, &Self::SetLocalRotation)
        .Property("scale", &Self::LocalScale, &Self::SetLocalScale);
}

void RectTransform::SetAnchor(Anchor anchor) {
    if (anchor == Anchor::Custom)
        return;
    const AnchorPlace place = PlaceOf(anchor);
    SetAnchors(place.minimum, place.maximum);
    SetPivot(place.pivot);
}

void RectTransform::SetAnchors(glm::vec2 minimum, glm::vec2 maximum) {
    if (minimum == anchorMinimum && maximum == anchorMaximum)
        return;
    anchorMinimum = minimum;
    anchorMaximum = maximum;
    PlaceChanged();
}

void RectTransform::SetPivot(glm::vec2 value) {
    if (value == pivot)
        return;
    pivot = value;
    PlaceChanged();
    // The children's places are counted from it.
    Layout::MarkArrangement(*this);
}

glm::vec2 RectTransform::AnchoredPosition() const {
    Layout::BringUpToDate(*this);
    if (!isInGroup)
        return anchoredPosition;
    const RectTransform* parent = ParentRect();
    if (!parent)
        return anchoredPosition;
    const glm::vec2 corner(-parent->pivot.x * parent->size.x, (1.0f - parent->pivot.y) * parent->size.y);
    return glm::vec2(place) - corner;
}

void RectTransform::SetAnchoredPosition(glm::vec2 value) {
    if (value == anchoredPosition)
        return;
    anchoredPosition = value;
    PlaceChanged();
}

void RectTransform::SetSizeDelta(glm::vec2 value) {
    if (value == sizeDelta)
        return;
    sizeDelta = value;
    Layout::MarkContent(*this);
    PlaceChanged();
}

glm::vec4 RectTransform::Margins() const {
    const glm::vec2 low = anchoredPosition - sizeDelta * pivot;
    const glm::vec2 high = low + sizeDelta;
    return {low.x, -high.y, -high.x, low.y};
}

void RectTransform::SetMargins(glm::vec4 value) {
    const glm::vec2 low(value.x, value.w);
    const glm::vec2 high(-value.z, -value.y);
    SetSizeDelta(high - low);
    SetAnchoredPosition(low + sizeDelta * pivot);
}

glm::vec2 RectTransform::Size() const {
    Layout::BringUpToDate(*this);
    return size;
}

void RectTransform::SetSize(glm::vec2 value) {
    const RectTransform* parent = ParentRect();
    const glm::vec2 parentSize = parent ? parent->Size() : glm::vec2(0.0f);
    SetSizeDelta(value - parentSize * (anchorMaximum - anchorMinimum));
}

void RectTransform::SetWidth(float value) {
    const RectTransform* parent = ParentRect();
    const float parentWidth = parent ? parent->Width() : 0.0f;
    SetSizeDelta({value - parentWidth * (anchorMaximum.x - anchorMinimum.x), sizeDelta.y});
}

void RectTransform::SetHeight(float value) {
    const RectTransform* parent = ParentRect();
    const float parentHeight = parent ? parent->Height() : 0.0f;
    SetSizeDelta({sizeDelta.x, value - parentHeight * (anchorMaximum.y - anchorMinimum.y)});
}

const glm::vec3& RectTransform::LocalPosition() const {
    Layout::BringUpToDate(*this);
    return place;
}

// Follows from the parent's size alone: thousands of names may be placed in a frame, and laying out those
// before each one would take too long.
void RectTransform::SetLocalPosition(const glm::vec3& position) {
    const RectTransform* parent = ParentRect();
    const glm::vec2 parentSize = parent ? parent->Size() : glm::vec2(0.0f);
    const glm::vec2 parentPivot = parent ? parent->pivot : glm::vec2(0.0f);
    const glm::vec2 anchor = anchorMinimum + (anchorMaximum - anchorMinimum) * pivot;
    SetAnchoredPosition(glm::vec2(position) - parentSize * (anchor - parentPivot));
}

void RectTransform::SetMinimumSize(glm::vec2 value) {
    if (value == minimumSize)
        return;
    minimumSize = value;
    Layout::MarkContent(*this);
}

void RectTransform::SetPreferredSize(glm::vec2 value) {
    if (value == preferredSize)
        return;
    preferredSize = value;
    Layout::MarkContent(*this);
}

Rectangle RectTransform::Area() const {
    Layout::BringUpToDate(*this);
    return LaidOutArea();
}

Rectangle RectTransform::AreaInParent() const {
    const Rectangle area = Area(); // first: it brings the matrix up to date
    return Around(area, FlatMatrix());
}

std::array<glm::vec2, 4> RectTransform::WorldCorners() const {
    const Rectangle area = Area();
    const glm::mat4 matrix = WorldMatrix();
    const auto corner = [&](float x, float y) { return glm::vec2(matrix * glm::vec4(x, y, 0.0f, 1.0f)); };
    return {corner(area.low.x, area.low.y), corner(area.low.x, area.high.y), corner(area.high.x, area.high.y),
            corner(area.high.x, area.low.y)};
}

Rectangle RectTransform::WorldArea() const {
    const std::array<glm::vec2, 4> corners = WorldCorners();
    Rectangle around{corners[0], corners[0]};
    for (const glm::vec2& corner : corners)
        around = {glm::min(around.low, corner), glm::max(around.high, corner)};
    return around;
}

glm::vec2 RectTransform::FromScreen(glm::vec2 screenPoint) const {
    return glm::vec2(ToLocal({screenPoint, 0.0f}));
}

glm::vec2 RectTransform::ToScreen(glm::vec2 point) const {
    return glm::vec2(ToWorld({point, 0.0f}));
}

glm::vec2 RectTransform::FromSpaceOf(const RectTransform& other, glm::vec2 point) const {
    return FromScreen(other.ToScreen(point));
}

RectTransform* RectTransform::ParentRect() const {
    SceneObject* parent = Object().Parent();
    return parent ? Find(*parent) : nullptr;
}

void RectTransform::ContentChanged() {
    Layout::MarkContent(*this);
}

glm::mat3x2 RectTransform::FlatMatrix() const {
    const glm::vec3& scale = LocalScale();
    if (LocalRotation() == glm::vec3(0.0f))
        return {scale.x * canvasScale, 0.0f, 0.0f, scale.y * canvasScale, place.x, place.y};
    const glm::mat4 matrix = LocalMatrix();
    return {matrix[0].x, matrix[0].y, matrix[1].x, matrix[1].y, matrix[3].x, matrix[3].y};
}

glm::mat4 RectTransform::LocalMatrix() const {
    return glm::scale(Transform::LocalMatrix(), glm::vec3(canvasScale));
}

std::unique_ptr<::Transform> RectTransform::MakeForChild() const {
    return std::make_unique<RectTransform>();
}

bool RectTransform::HasOwnWidth() const {
    return preferredSize.x >= 0.0f || sizeDelta.x > 0.0f || fit == Fit::Width || fit == Fit::Both;
}

bool RectTransform::HasOwnHeight() const {
    return preferredSize.y >= 0.0f || sizeDelta.y > 0.0f || fit == Fit::Height || fit == Fit::Both;
}

void RectTransform::ChildrenChanged() {
    Layout::MarkArrangement(*this);
    Layout::MarkContent(*this);
}

void RectTransform::PlaceChanged() {
    if (isInGroup)
        Layout::MarkContent(*this);
    RectTransform* parent = ParentRect();
    Layout::MarkArrangement(parent ? *parent : *this);
}
