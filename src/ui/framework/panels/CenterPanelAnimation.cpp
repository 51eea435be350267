#include "ui/framework/panels/CenterPanelAnimation.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/PanelMotion.h"
#include "ui/framework/texts/HoverNote.h"

#include <algorithm>

static const ComponentClass<CenterPanelAnimation> registration;

void CenterPanelAnimation::Describe(Description<CenterPanelAnimation>& description) {
    using Self = CenterPanelAnimation;
    description.Fields<&Self::showSettings, &Self::hideSettings, &Self::alignToCenterSettings,
                       &Self::alignToRightPanelSettings, &Self::alignToNavigationPanelSettings,
                       &Self::rightPanelTargetPositionX, &Self::navigationPanelTargetPositionX>();
}

void CenterPanelAnimation::OnCreated() {
    panelRect = &RectTransform::Of(Object());
    canvasGroup = Object().Get<CanvasGroup>();
    PanelMotion::SetVisible(canvasGroup, false);
    const CenterPanelMoveVectors place = GetCenterPanelMoveVectors(Panels::CenterPanelMode::Centered);
    panelRect->SetAnchors(place.anchorMin, place.anchorMax);
    panelRect->SetPivot(place.pivot);
    panelRect->SetSizeDelta({panelRect->SizeDelta().x, 0.0f});
    panelRect->SetAnchoredPosition({place.targetPositionX, panelRect->Height()});
}

void CenterPanelAnimation::Show() {
    if (isShowing)
        Hide();
    isShowing = true;
    HoverNote::HideShown(); // a finger's would lie over the panel for a while
    PanelMotion::Fade(canvasGroup, true, showSettings);
    Tween::SlideY(panelRect, 0.0f, showSettings);
    Panels::Instance()->EvaluateRenderPause();
}

void CenterPanelAnimation::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    Panels::Instance()->SetIsCenterPanelHideAnimationPlaying(true);
    PanelMotion::Fade(canvasGroup, false, hideSettings);
    hiding = Tween::SlideY(panelRect, panelRect->Height(), hideSettings);
    hiding.Then([] {
        if (const Ref<Panels> panels = Panels::Instance())
            panels->SetIsCenterPanelHideAnimationPlaying(false);
    });
    Panels::Instance()->EvaluateRenderPause();
}

void CenterPanelAnimation::AlignToCenter() {
    MoveTo(Panels::CenterPanelMode::Centered, alignToCenterSettings);
}

void CenterPanelAnimation::AlignToRightPanel() {
    MoveTo(Panels::CenterPanelMode::RightPanelOn, alignToRightPanelSettings);
}

void CenterPanelAnimation::AlignToNavigationPanel() {
    MoveTo(Panels::CenterPanelMode::TokenLookAt, alignToNavigationPanelSettings);
}

void CenterPanelAnimation::MoveTo(Panels::CenterPanelMode mode, const AnimationSettings& settings) {
    const CenterPanelMoveVectors place = GetCenterPanelMoveVectors(mode);
    const Ref<RectTransform> rect = &RectTransform::Of(Object()); // it may not have been active yet
    ownWidth = OwnWidth();
    Tween::Pivot(rect, place.pivot, settings);
    Tween::Anchors(rect, place.anchorMin, place.anchorMax, settings);
    Tween::SlideX(rect, place.targetPositionX, settings);
    // On a narrow screen it gives way: between the panels at both sides all of it is seen.
    const float missing = mode == Panels::CenterPanelMode::RightPanelOn ? -GetRoomAtLeft(mode) : 0.0f;
    Tween::SizeDelta(rect, {OwnWidth() - std::max(missing, 0.0f), 0.0f}, settings);
}

float CenterPanelAnimation::OwnWidth() const {
    return ownWidth > 0.0f ? ownWidth : RectTransform::Of(Object()).SizeDelta().x;
}

float CenterPanelAnimation::GetRoomAtLeft(Panels::CenterPanelMode mode) const {
    const CenterPanelMoveVectors place = GetCenterPanelMoveVectors(mode);
    const RectTransform& around = *RectTransform::Of(Object()).ParentRect();
    const float leftEdge =
        around.Width() * place.anchorMin.x + place.targetPositionX - OwnWidth() * place.pivot.x;
    const float bar = Panels::Instance()->LeftEdge();
    const float taken = bar > 0.0f ? around.FromScreen({bar, 0.0f}).x - around.Area().low.x : 0.0f;
    return leftEdge - std::max(taken, 0.0f);
}

CenterPanelAnimation::CenterPanelMoveVectors
CenterPanelAnimation::GetCenterPanelMoveVectors(Panels::CenterPanelMode mode) const {
    switch (mode) {
    case Panels::CenterPanelMode::Centered:
        return {{0.5f, 1.0f}, {0.5f, 0.0f}, {0.5f, 1.0f}, 0.0f};
    case Panels::CenterPanelMode::RightPanelOn:
        return {{1.0f, 0.5f}, {1.0f, 0.0f}, {1.0f, 1.0f}, rightPanelTargetPositionX};
    case Panels::CenterPanelMode::TokenLookAt:
        return {{1.0f, 0.5f}, {1.0f, 0.0f}, {1.0f, 1.0f}, navigationPanelTargetPositionX};
    }
    return {};
}
