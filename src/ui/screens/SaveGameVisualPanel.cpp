#include "ui/screens/SaveGameVisualPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "util/Managers.h"

static const ComponentClass<SaveGameVisualPanel> registration;
static const PanelClass<SaveGameVisualPanel> slot;

void SaveGameVisualPanel::Describe(Description<SaveGameVisualPanel>& description) {
    using Self = SaveGameVisualPanel;
    description.Fields<&Self::containerRect, &Self::canvasGroup, &Self::saveText, &Self::spinnerRect,
                       &Self::hideInSeconds, &Self::showSettings, &Self::hideSettings,
                       &Self::savingTextSettings, &Self::savingSpinnerSettings>();
}

void SaveGameVisualPanel::OnFirstFrame() {
    if (isShowing)
        return;
    canvasGroup->SetOpacity(0.0f);
    containerRect->SetLocalScale(glm::vec3(0.0f));
}

void SaveGameVisualPanel::Show() {
    isShowing = true;
    canvasGroup->SetBlocksRaycasts(true);
    Tween::Fade(canvasGroup, 1.0f, {0.0f});
    Tween::Scale(containerRect, glm::vec3(1.0f), showSettings);
    saveTextTween.Stop();
    saveText->SetOpacity(0.25f);
    saveTextTween = Tween::Fade(Ref<Graphic>(saveText), 1.0f, savingTextSettings);
    saveTextTween.LoopForever(LoopKind::BackAndForth);
    spinnerTween.Stop();
    spinnerTween = Tween::RotateBy(spinnerRect, {0.0f, 0.0f, -360.0f}, savingSpinnerSettings);
    spinnerTween.LoopForever(LoopKind::AddUp);
    HideSoon();
}

// A second notice doesn't lengthen the first.
Sequence SaveGameVisualPanel::HideSoon() {
    co_await Seconds(hideInSeconds);
    Hide();
}

void SaveGameVisualPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    canvasGroup->SetBlocksRaycasts(false);
    Tween::Fade(canvasGroup, 0.0f, hideSettings);
    Tween::Scale(containerRect, glm::vec3(0.0f), hideSettings);
    saveTextTween.Stop();
    spinnerTween.Stop();
}
