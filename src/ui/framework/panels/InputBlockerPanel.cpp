#include "ui/framework/panels/InputBlockerPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/PanelMotion.h"

static const ComponentClass<InputBlockerPanel> registration("InputBlockerPanel");

void InputBlockerPanel::Describe(Description<InputBlockerPanel>& description) {
    description.Field("inputBlockerType", &InputBlockerPanel::inputBlockerType)
        .Field("canvasGroup", &InputBlockerPanel::canvasGroup)
        .Field("showSettings", &InputBlockerPanel::showSettings)
        .Field("hideSettings", &InputBlockerPanel::hideSettings);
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
