#include "ui/screens/ControllerChangedPanel.h"

#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"

static const ComponentClass<ControllerChangedPanel> registration;

void ControllerChangedPanel::Describe(Description<ControllerChangedPanel>& description) {
    description
        .Fields<&ControllerChangedPanel::controllerChangedText, &ControllerChangedPanel::animationSettings>();
}

void ControllerChangedPanel::OnFirstFrame() {
    if (const Ref<GameManager> game = GameManager::Instance())
        game->RegisterToOnInputTypeChanged(this, &ControllerChangedPanel::OnInputTypeChanged);
}

void ControllerChangedPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    constexpr const char* names[] = {"Mouse & Keyboard Active", "Gamepad Active", "Touch Active"};
    controllerChangedText->SetText(names[static_cast<int>(inputType)]);
    Tween::Fade(Object().Get<CanvasGroup>(), 1.0f, animationSettings)
        .Then(this, &ControllerChangedPanel::FadeAway);
}

void ControllerChangedPanel::FadeAway() {
    AnimationSettings away = animationSettings;
    away.delay = 1.0f;
    Tween::Fade(Object().Get<CanvasGroup>(), 0.0f, away);
}
