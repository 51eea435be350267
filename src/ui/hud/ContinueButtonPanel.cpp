#include "ui/hud/ContinueButtonPanel.h"

#include "core/input/VelmarchControls.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/Panels.h"

static const ComponentClass<ContinueButtonPanel> registration("ContinueButtonPanel");
static const PanelClass<ContinueButtonPanel> slot;

ContinueButtonPanel::ContinueButtonPanel() = default;
ContinueButtonPanel::~ContinueButtonPanel() = default;

void ContinueButtonPanel::Describe(Description<ContinueButtonPanel>& description) {
    description.Field("button", &ContinueButtonPanel::button)
        .Field("animationSettings", &ContinueButtonPanel::animationSettings)
        .Field("shownY", &ContinueButtonPanel::shownY)
        .Field("hiddenY", &ContinueButtonPanel::hiddenY)
        .Operation("OnContinueButtonClick", &ContinueButtonPanel::OnContinueButtonClick);
}

void ContinueButtonPanel::OnCreated() {
    SetInteractable(false);
    controls = std::make_unique<VelmarchControls>();
    controls->UI().Unminimize().Performed().Add(this, &ContinueButtonPanel::OnUnminimize);
    controls->UI().Enable();
}

void ContinueButtonPanel::OnDestroyed() {
    controls.reset();
}

void ContinueButtonPanel::Setup(std::function<void()> callback) {
    onContinueButtonClick.RemoveAll();
    onContinueButtonClick.Add(this, std::move(callback));
    Show();
}

void ContinueButtonPanel::SetInteractable(bool isInteractable) {
    button->SetInteractable(isInteractable);
    Object().Get<CanvasGroup>()->SetInteractable(isInteractable);
}

void ContinueButtonPanel::Show() {
    isShowing = true;
    Tween::Fade(Ref<CanvasGroup>(Object().Get<CanvasGroup>()), 1.0f, animationSettings);
    Tween::SlideY(&RectTransform::Of(Object()), shownY, animationSettings);
    SetInteractable(true);
}

void ContinueButtonPanel::Hide() {
    isShowing = false;
    Tween::Fade(Ref<CanvasGroup>(Object().Get<CanvasGroup>()), 0.0f, animationSettings);
    Tween::SlideY(&RectTransform::Of(Object()), hiddenY, animationSettings);
    SetInteractable(false);
}

void ContinueButtonPanel::OnContinueButtonClick() {
    onContinueButtonClick.Raise();
    Hide();
}

// Not behind a menu or a question.
void ContinueButtonPanel::OnUnminimize() {
    const Ref<Panels> panels = Panels::Instance();
    if (isShowing && !panels->IsMenuShowing() && !panels->IsPromptShowing())
        OnContinueButtonClick();
}
