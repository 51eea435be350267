#include "ui/screens/GamepadShortcutsPanel.h"

#include "core/util/Managers.h"
#include "map/TokenManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/focus/NavigationHelper.h"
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

void GamepadShortcutsPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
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
           RectTransform::Of(back->Object()).WorldArea().high.x >
               container->ParentRect()->WorldArea().high.x - container->WorldArea().Width();
}

// A page may change, and its links with it, without losing the focus.
void GamepadShortcutsPanel::OnFrame() {
    if (!NavigationHelper::IsGamepadUsed())
        return Hide();
    const Ref<IFocusablePanel> panel = Panels::Instance()->FindFocusedPanel();
    const Ref<IPanelWithHyperlinks> page = RefCast<IPanelWithHyperlinks>(panel);
    hyperlinksContainer->SetActive(page && page->IsCurrentlyShowingHyperlinks());
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    townsContainer->SetActive(!panel && tokens && tokens->IsWorkWaitingElsewhere());
    const bool isRaised = TokenManager::IsInWarOperation() || ReachesReturnButton();
    if (isRaised && Panels::Instance()->IsAnyRightPanelShowing())
        return Hide(); // it would look out from behind that
    Show();
    const glm::vec2& place = isRaised ? warShortcutPanelPosition : mapShortcutPanelPosition;
    container->SetAnchoredPosition({container->AnchoredPosition().x, place.y});
}
