#include "ui/screens/GamepadShortcutsPanel.h"

#include "core/util/Managers.h"
#include "map/TokenManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/ContinueCenterPanel.h"

static const ComponentClass<GamepadShortcutsPanel> registration("GamepadShortcutsPanel");
static const PanelClass<GamepadShortcutsPanel> slot;

void GamepadShortcutsPanel::Describe(Description<GamepadShortcutsPanel>& description) {
    description.Field("container", &GamepadShortcutsPanel::container)
        .Field("canvasGroup", &GamepadShortcutsPanel::canvasGroup)
        .Field("hyperlinksContainer", &GamepadShortcutsPanel::hyperlinksContainer)
        .Field("townsContainer", &GamepadShortcutsPanel::townsContainer)
        .Field("animationSettings", &GamepadShortcutsPanel::animationSettings)
        .Field("mapShortcutPanelPosition", &GamepadShortcutsPanel::mapShortcutPanelPosition)
        .Field("warShortcutPanelPosition", &GamepadShortcutsPanel::warShortcutPanelPosition);
}

void GamepadShortcutsPanel::OnFirstFrame() {
    const Ref<GameManager> game = GameManager::Instance();
    game->RegisterToOnInputTypeChanged(this, &GamepadShortcutsPanel::OnInputTypeChanged);
    if (game->IsCurrentInputGamepad())
        Show();
}

void GamepadShortcutsPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    if (inputType == GameManager::InputType::Gamepad)
        Show();
    else
        Hide();
}

void GamepadShortcutsPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    if (TokenManager::IsInWarOperation())
        SetWarAnchoredPosition();
    else
        SetMapAnchoredPosition();
    SlideTo(0.0f, 1.0f);
}

void GamepadShortcutsPanel::Hide() {
    if (!isShowing)
        return;
    isShowing = false;
    SlideTo(container->Width(), 0.0f);
}

void GamepadShortcutsPanel::SlideTo(float x, float opacity) {
    Tween::Fade(canvasGroup, opacity, animationSettings);
    Tween::SlideX(container, x, animationSettings);
}

void GamepadShortcutsPanel::SetMapAnchoredPosition() {
    container->SetAnchoredPosition(mapShortcutPanelPosition);
}

void GamepadShortcutsPanel::SetWarAnchoredPosition() {
    container->SetAnchoredPosition(warShortcutPanelPosition);
}

bool GamepadShortcutsPanel::ReachesReturnButton() const {
    const Ref<::ContinueCenterPanel> back = Panels::Instance()->ContinueCenterPanel();
    return back && back->IsShowing() &&
           RectTransform::Of(back->Object()).WorldArea().high.x > container->WorldArea().low.x;
}

// A page may change, and its links with it, without losing the focus.
void GamepadShortcutsPanel::OnFrame() {
    if (!isShowing)
        return;
    const Ref<IFocusablePanel> panel = Panels::Instance()->FindFocusedPanel();
    const Ref<IPanelWithHyperlinks> page = RefCast<IPanelWithHyperlinks>(panel);
    hyperlinksContainer->SetActive(page && page->IsCurrentlyShowingHyperlinks());
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    townsContainer->SetActive(!panel && tokens && tokens->IsWorkWaitingElsewhere());
    if (TokenManager::IsInWarOperation())
        return;
    const glm::vec2& place = ReachesReturnButton() ? warShortcutPanelPosition : mapShortcutPanelPosition;
    container->SetAnchoredPosition({container->AnchoredPosition().x, place.y});
}
