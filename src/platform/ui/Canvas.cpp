#include "platform/ui/Canvas.h"

#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Layout.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Surroundings.h"

#include <algorithm>

static const ComponentClass<Canvas> registration;

namespace {

std::vector<Canvas*> switchedOn; // in the order in which they came

void DrawTree(const RectTransform& rect, const Surroundings& above, Renderer& renderer) {
    const Surroundings here = above.Below(rect);
    if (here.opacity <= 0.0f)
        return;
    for (const Graphic* graphic : rect.SwitchedOn().graphics) {
        if (Around(graphic->DrawnArea(), here.place).Common(above.clip).IsEmpty())
            continue;
        Brush brush;
        brush.tint = Color(1.0f, 1.0f, 1.0f, here.opacity);
        brush.place = here.place;
        brush.clip = above.clip;
        graphic->Draw(renderer, brush);
    }
    if (here.clip.IsEmpty())
        return;
    for (SceneObject* child : rect.Object().Children()) {
        if (!child->IsActiveInTree())
            continue;
        const RectTransform* below = RectTransform::Find(*child);
        if (below && !below->SwitchedOn().canvas)
            DrawTree(*below, here, renderer);
    }
}

// A copy is given what it has already.
template <typename Value>
void Change(Value& value, const Value& wanted) {
    if (value == wanted)
        return;
    value = wanted;
    Layout::ScreenChanged();
}

struct Painter {
    Painter() { Screen::SetInterfacePainter(&Canvas::DrawAll); }
} const painter;

} // namespace

void Canvas::Describe(Description<Canvas>& description) {
    using Self = Canvas;
    description.Field("order", &Self::sortingOrder)
        .Property("reference", &Self::ReferenceResolution, &Self::SetReferenceResolution)
        .Property("scale", &Self::FixedScale, &Self::SetFixedScale);
}

void Canvas::SetReferenceResolution(glm::vec2 size) {
    Change(referenceResolution, size);
}

void Canvas::SetMagnification(float factor) {
    Change(magnification, factor);
}

void Canvas::SetFixedScale(float scale) {
    Change(fixedScale, scale);
}

float Canvas::Scale() const {
    const Canvas* root = RootOf(Object());
    if (root != this)
        return root->Scale();
    if (fixedScale > 0.0f)
        return fixedScale;
    const glm::vec2 ratio = glm::vec2(Screen::Size()) / glm::max(referenceResolution, glm::vec2(1.0f));
    return std::max(std::min(ratio.x, ratio.y) * magnification, 0.01f);
}

bool Canvas::IsNested() const {
    return Outer();
}

const Canvas* Canvas::Outer() const {
    const RectTransform* above = Rect().ParentRect();
    return above ? above->Object().GetInParents<Canvas>() : nullptr;
}

std::pair<int, int> Canvas::Height() const {
    const Canvas* outer = Outer();
    if (!outer)
        return {sortingOrder, 0};
    const auto [order, depth] = outer->Height();
    return {order + std::max(sortingOrder, 0), depth + 1};
}

RectTransform& Canvas::Rect() const {
    return RectTransform::Of(Object());
}

Canvas* Canvas::RootOf(const SceneObject& object) {
    Canvas* root = nullptr;
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (auto* canvas = at->Get<Canvas>())
            root = canvas;
    return root;
}

std::vector<Canvas*> Canvas::InDrawingOrder() {
    std::vector<Canvas*> canvases = switchedOn;
    std::ranges::stable_sort(canvases, {}, &Canvas::Height);
    return canvases;
}

void Canvas::DrawAll(Renderer& renderer) {
    Layout::Update();
    for (const Canvas* canvas : InDrawingOrder())
        DrawTree(canvas->Rect(), Surroundings::Of(canvas->Rect()), renderer);
}

void Canvas::OnSwitchedOn() {
    Rect().SwitchedOn().canvas = this;
    switchedOn.push_back(this);
    if (!IsNested())
        Layout::ScreenChanged();
}

void Canvas::OnSwitchedOff() {
    Rect().SwitchedOn().canvas = nullptr;
    std::erase(switchedOn, this);
}

std::unique_ptr<::Transform> Canvas::MakeTransform() const {
    return std::make_unique<RectTransform>();
}
