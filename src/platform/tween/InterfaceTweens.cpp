#include "platform/graphics/MeshRenderer.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"

#include <utility>

// One part of a property that has several.
static TweenProperty Only(int parts, TweenProperty property) {
    property.parts = parts;
    return property;
}

Tween Tween::Fade(const Ref<CanvasGroup>& target, float to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "opacity", &CanvasGroup::Opacity, &CanvasGroup::SetOpacity),
                    glm::vec4(to), settings);
}

static TweenProperty ColorOf(const Ref<Graphic>& target) {
    return TweenProperty::Of(target, "color", &Graphic::GetColor, &Graphic::SetColor);
}

Tween Tween::Fade(const Ref<Graphic>& target, float to, const AnimationSettings& settings) {
    return Property(Only(TweenProperty::W, ColorOf(target)), glm::vec4(to), settings);
}

Tween Tween::Recolor(const Ref<Graphic>& target, const glm::vec4& to, const AnimationSettings& settings) {
    return Property(ColorOf(target), to, settings);
}

Tween Tween::Fill(const Ref<Image>& target, float to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "fill", &Image::FillAmount, &Image::SetFillAmount),
                    glm::vec4(to), settings);
}

static TweenProperty AnchoredPositionOf(const Ref<RectTransform>& target) {
    return TweenProperty::Of(target, "anchoredPosition", &RectTransform::AnchoredPosition,
                             &RectTransform::SetAnchoredPosition);
}

Tween Tween::SlideX(const Ref<RectTransform>& target, float to, const AnimationSettings& settings) {
    return Property(Only(TweenProperty::X, AnchoredPositionOf(target)), glm::vec4(to), settings);
}

Tween Tween::SlideY(const Ref<RectTransform>& target, float to, const AnimationSettings& settings) {
    return Property(Only(TweenProperty::Y, AnchoredPositionOf(target)), glm::vec4(to), settings);
}

Tween Tween::SizeDelta(const Ref<RectTransform>& target, glm::vec2 to, const AnimationSettings& settings) {
    return Property(
        TweenProperty::Of(target, "sizeDelta", &RectTransform::SizeDelta, &RectTransform::SetSizeDelta),
        {to, 0.0f, 0.0f}, settings);
}

Tween Tween::PreferredSize(const Ref<RectTransform>& target, glm::vec2 to,
                           const AnimationSettings& settings) {
    TweenProperty property = TweenProperty::Of(target, "preferredSize", &RectTransform::PreferredSize,
                                               &RectTransform::SetPreferredSize);
    property.read = [rect = target.Get()] {
        const glm::vec2 preferred = rect->PreferredSize();
        const glm::vec2 given = rect->Size();
        return glm::vec4(preferred.x < 0.0f ? given.x : preferred.x,
                         preferred.y < 0.0f ? given.y : preferred.y, 0.0f, 0.0f);
    };
    return Property(std::move(property), {to, 0.0f, 0.0f}, settings);
}

Tween Tween::Pivot(const Ref<RectTransform>& target, glm::vec2 to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "pivot", &RectTransform::Pivot, &RectTransform::SetPivot),
                    {to, 0.0f, 0.0f}, settings);
}

Tween Tween::Anchors(const Ref<RectTransform>& target, glm::vec2 minimum, glm::vec2 maximum,
                     const AnimationSettings& settings) {
    TweenProperty property{target, "anchors", TweenProperty::All, {}, {}};
    property.read = [rect = target.Get()] { return glm::vec4(rect->AnchorMinimum(), rect->AnchorMaximum()); };
    property.write = [rect = target.Get()](const glm::vec4& value) {
        rect->SetAnchors({value.x, value.y}, {value.z, value.w});
    };
    return Property(std::move(property), {minimum, maximum}, settings);
}

Tween Tween::ScrollVertically(const Ref<ScrollView>& target, float to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "verticalPosition", &ScrollView::VerticalPosition,
                                      &ScrollView::SetVerticalPosition),
                    glm::vec4(to), settings);
}

Tween Tween::Material(const Ref<MeshRenderer>& target, const std::string& value, const glm::vec4& to,
                      const AnimationSettings& settings) {
    TweenProperty property{target, "material/" + value, TweenProperty::All, {}, {}};
    property.read = [mesh = target.Get(), value] { return glm::vec4(mesh->GetMaterial().ColorOf(value)); };
    property.write = [mesh = target.Get(), value](const glm::vec4& color) {
        mesh->GetMaterial().SetColor(value, color);
    };
    return Property(std::move(property), to, settings);
}
