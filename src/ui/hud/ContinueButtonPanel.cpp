#include "ui/hud/ContinueButtonPanel.h"

#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/tween/Tween.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<ContinueButtonPanel> registration;
static const PanelClass<ContinueButtonPanel> slot;

void ContinueButtonPanel::Describe(Description<ContinueButtonPanel>& description) {
    using Self = ContinueButtonPanel;
    description
        .Fields<&Self::button, &Self::buttonText, &Self::animationSettings, &Self::shownY, &Self::hiddenY>()
        .Operations<&Self::OnContinueButtonClick>();
}

void ContinueButtonPanel::OnCreated() {
    SetInteractable(false);
    buttons.Hear(buttons.UI().Unminimize(), this, &ContinueButtonPanel::OnUnminimize);
}

void ContinueButtonPanel::Setup(const std::string& caption, std::function<void()> callback) {
    buttonText->SetText(caption);
    onContinueButtonClick.RemoveAll();
    onContinueButtonClick.Add(this, std::move(callback));
    Show();
}

void ContinueButtonPanel::SetInteractable(bool isInteractable) {
    button->SetInteractable(isInteractable);
    Object().Get<CanvasGroup>()->SetInteractable(isInteractable);
}

void ContinueButtonPanel::Show() {
    if (!isShowing)
        shownFrame = Time::Frame();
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

Rectangle ContinueButtonPanel::CoveredArea() const {
    return isShowing ? RectTransform::Of(Object()).WorldArea() : Rectangle{};
}

void ContinueButtonPanel::OnContinueButtonClick() {
    onContinueButtonClick.Raise();
    Hide();
}

// The same press may have brought it.
void ContinueButtonPanel::OnUnminimize() {
    if (isShowing && shownFrame != Time::Frame())
        OnContinueButtonClick();
}
