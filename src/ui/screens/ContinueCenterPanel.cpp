#include "ui/screens/ContinueCenterPanel.h"

#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "map/panels/TokenIndicatorPanel.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Managers.h"

static const ComponentClass<ContinueCenterPanel> registration;
static const PanelClass<ContinueCenterPanel> slot;

void ContinueCenterPanel::Describe(Description<ContinueCenterPanel>& description) {
    using Self = ContinueCenterPanel;
    description.Fields<&Self::buttonText, &Self::container, &Self::canvasGroup, &Self::animationSettings>()
        .Operations<&Self::Continue>();
}

void ContinueCenterPanel::OnCreated() {
    buttons.Hear(buttons.UI().Unminimize(), this, &ContinueCenterPanel::OnUnminimize);
}

void ContinueCenterPanel::Setup(std::function<void()> action, const std::string& text) {
    buttonText->SetText(StringExtensions::ToVariableFormatted(text));
    currentAction = std::move(action);
    if (const Ref<::TokenIndicatorPanel> indicators = Panels::Instance()->TokenIndicatorPanel())
        indicators->Setup();
    Show();
}

void ContinueCenterPanel::Forget() {
    if (!IsSetup())
        return;
    currentAction = {};
    Hide();
}

void ContinueCenterPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    canvasGroup->SetBlocksRaycasts(true);
    const Ref<::CameraManager> camera = Managers::Instance()->CameraManager();
    if (camera && camera->LookAtModeTargetToken())
        ShowAfterLookAt();
    else
        Animate(true);
}

Sequence ContinueCenterPanel::ShowAfterLookAt() {
    co_await Seconds(0.5);
    if (const Ref<::CameraManager> camera = Managers::Instance()->CameraManager())
        camera->LookAtModeOff();
    co_await Seconds(0.5);
    if (isShowing)
        Animate(true);
}

void ContinueCenterPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    canvasGroup->SetBlocksRaycasts(false);
    Animate(false);
    if (const Ref<::CameraManager> camera = Managers::Instance()->CameraManager())
        camera->LookAt(camera->LookAtModeTargetToken());
}

Rectangle ContinueCenterPanel::CoveredArea() const {
    return isShowing ? container->WorldArea() : Rectangle{};
}

void ContinueCenterPanel::Animate(bool isIn) {
    AnimationSettings settings = animationSettings;
    settings.delay = 0.0f;
    Tween::Fade(canvasGroup, isIn ? 1.0f : 0.0f, settings);
    Tween::SlideY(container, isIn ? -container->Height() : 0.0f, settings);
}

void ContinueCenterPanel::Continue() {
    Managers::Instance()->TokenManager()->DeselectAllTokens();
    if (const std::function<void()> action = std::exchange(currentAction, {}))
        action();
    Hide();
}

void ContinueCenterPanel::OnUnminimize() {
    if (!isShowing || !canvasGroup->IsInteractable())
        return;
    Panels::Instance()->HideOrMinimizeCenteredPanels();
    Continue();
}

void ContinueCenterPanel::RefreshButtonState() {
    const bool isInteractable = Panels::Instance()->AreOnScreenButtonsUsable();
    canvasGroup->SetInteractable(isInteractable);
    if (isShowing)
        canvasGroup->SetOpacity(isInteractable ? 1.0f : 0.8f);
}
