#include "ui/story/choices/TutorialTogglePanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/panels/Panels.h"
#include "ui/story/choices/TutorialPanel.h"

static const ComponentClass<TutorialTogglePanel> registration;

void TutorialTogglePanel::Describe(Description<TutorialTogglePanel>& description) {
    description.Fields<&TutorialTogglePanel::toggle>()
        .Operations<&TutorialTogglePanel::OnToggleStateChange>();
}

void TutorialTogglePanel::OnFirstFrame() {
    const Ref<TutorialPanel> tutorial = Panels::Instance()->TutorialPanel();
    tutorial->onShow.Add(this, [this] { toggle->SetValue(true); });
    tutorial->onHide.Add(this, [this] { toggle->SetValue(false); });
    const Ref<GameManager> game = GameManager::Instance();
    game->RegisterToOnInputTypeChanged(this, &TutorialTogglePanel::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

// A gamepad, which has no button for it, finds the same in its menu.
void TutorialTogglePanel::OnInputTypeChanged(GameManager::InputType inputType) {
    toggle->Object().SetActive(inputType != GameManager::InputType::Gamepad);
}

void TutorialTogglePanel::OnToggleStateChange(bool state) {
    const Ref<TutorialPanel> tutorial = Panels::Instance()->TutorialPanel();
    if (state)
        tutorial->Show();
    else
        tutorial->Hide();
}
