#include "ui/framework/panels/InputBlockerPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "startup/StartupManager.h"
#include "ui/framework/panels/PanelMotion.h"
#include "util/Managers.h"

template <>
struct EnumNames<InputBlockerPanel::InputBlockerType> {
    static constexpr std::pair<const char*, InputBlockerPanel::InputBlockerType> names[] = {
        {"panel", InputBlockerPanel::InputBlockerType::Panel},
        {"onStart", InputBlockerPanel::InputBlockerType::OnStart}};
};

static const ComponentClass<InputBlockerPanel> registration("InputBlockerPanel");

void InputBlockerPanel::Describe(Description<InputBlockerPanel>& description) {
    description.Field("inputBlockerType", &InputBlockerPanel::inputBlockerType)
        .Field("canvasGroup", &InputBlockerPanel::canvasGroup)
        .Field("showSettings", &InputBlockerPanel::showSettings)
        .Field("hideSettings", &InputBlockerPanel::hideSettings);
}

void InputBlockerPanel::OnFirstFrame() {
    if (inputBlockerType == InputBlockerType::Panel)
        return;
    Show();
    const Ref<::StartupManager> startup = Managers::Instance()->StartupManager();
    if (!startup)
        return;
    if (startup->IsStartupCompleted())
        Hide();
    else
        startup->onStartupCompleted.Add(this, &InputBlockerPanel::Hide);
}

void InputBlockerPanel::Show() {
    PanelMotion::Fade(canvasGroup, true, showSettings);
}

void InputBlockerPanel::Hide() {
    PanelMotion::Fade(canvasGroup, false, hideSettings);
}
