#include "ui/framework/panels/InputBlockerPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/PanelMotion.h"

static const ComponentClass<InputBlockerPanel> registration;

void InputBlockerPanel::Describe(Description<InputBlockerPanel>& description) {
    using Self = InputBlockerPanel;
    description
        .Fields<&Self::inputBlockerType, &Self::canvasGroup, &Self::showSettings, &Self::hideSettings>();
}

void InputBlockerPanel::OnFirstFrame() {
    if (inputBlockerType == InputBlockerType::OnStart)
        Show();
}

void InputBlockerPanel::EndStart() {
    if (inputBlockerType == InputBlockerType::OnStart)
        Hide();
}

void InputBlockerPanel::Show() {
    PanelMotion::Fade(canvasGroup, true, showSettings);
}

void InputBlockerPanel::Hide() {
    PanelMotion::Fade(canvasGroup, false, hideSettings);
}
