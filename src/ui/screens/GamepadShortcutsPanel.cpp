#include "ui/screens/GamepadShortcutsPanel.h"

#include "core/GameManager.h"
#include "flow/WarRequests.h"
#include "map/TokenManager.h"
#include "map/camera/CameraManager.h"
#include "platform/scene/Description.h"
#include "platform/tween/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "ui/framework/panels/Panels.h"
#include "ui/screens/ContinueCenterPanel.h"
#include "util/Managers.h"

#include <limits>
#include <utility>

static const ComponentClass<GamepadShortcutsPanel> registration;
static const PanelClass<GamepadShortcutsPanel> slot;

void GamepadShortcutsPanel::Describe(Description<GamepadShortcutsPanel>& description) {
    using Self = GamepadShortcutsPanel;
    description.Fields<&Self::container, &Self::canvasGroup, &Self::hyperlinksContainer,
                       &Self::townsContainer, &Self::placingContainer, &Self::animationSettings,
                       &Self::mapShortcutPanelPosition, &Self::warShortcutPanelPosition,
                       &Self::cornerShortcutPanelPosition, &Self::besideShortcutPanelPosition>();
}

void GamepadShortcutsPanel::Show() {
    if (isShowing)
        return;
    isShowing = true;
    SlideTo(shownPlace.x, 1.0f);
}

void GamepadShortcutsPanel::ShowAt(glm::vec2 place) {
    container->SetAnchoredPosition({container->AnchoredPosition().x, place.y});
    if (std::exchange(shownPlace, place).x != place.x && isShowing)
        SlideTo(place.x, 1.0f);
    Show();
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

Rectangle GamepadShortcutsPanel::AreaAt(glm::vec2 place) const {
    const Rectangle room = container->ParentRect()->Area();
    const glm::vec2 right = glm::vec2(room.high.x, room.Center().y) + place;
    const glm::vec2 half(0.0f, container->Height() * 0.5f);
    return {right - half - glm::vec2(container->Width(), 0.0f), right + half};
}

bool GamepadShortcutsPanel::ReachesReturnButton(glm::vec2 place) const {
    const Ref<::ContinueCenterPanel> back = Panels::Instance()->ContinueCenterPanel();
    if (!back || !back->IsShowing())
        return false;
    const RectTransform& button = RectTransform::Of(back->Object());
    return container->ParentRect()->FromSpaceOf(button, button.Area().high).x > AreaAt(place).low.x;
}

bool GamepadShortcutsPanel::IsUnderSheet(glm::vec2 place) const {
    const Ref<IUIPanel> panel = Panels::Instance()->GetShowingCenterPanel();
    if (!panel)
        return false;
    const Ref<IPanelWithHyperlinks> page = RefCast<IPanelWithHyperlinks>(panel);
    const Ref<RectTransform> sheet =
        page ? page->GetContainerRect()
             : Ref<RectTransform>(&RectTransform::Of(RefCast<Component>(panel)->Object()));
    const RectTransform& room = *container->ParentRect();
    Rectangle covered{room.FromSpaceOf(*sheet, sheet->Area().low),
                      room.FromSpaceOf(*sheet, sheet->Area().high)};
    if (RefCast<IConversationPanel>(panel))
        covered.high.x = std::numeric_limits<float>::max(); // the faces stand there
    return !AreaAt(place).Common(covered).IsEmpty();
}

// Beside the buttons at the bottom, or above them.
glm::vec2 GamepadShortcutsPanel::UsualPlace() const {
    if (GameManager::IsInWarOperation())
        return warShortcutPanelPosition;
    const Ref<Panels> panels = Panels::Instance();
    const bool isCornerFree = !panels->IsShowing<ContinueButtonPanel>();
    const glm::vec2 place = isCornerFree && !panels->IsAnyCenterPanelShowing() ? cornerShortcutPanelPosition
                                                                               : mapShortcutPanelPosition;
    return ReachesReturnButton(place) ? glm::vec2(place.x, warShortcutPanelPosition.y) : place;
}

// None where it would look out from behind a panel.
std::optional<glm::vec2> GamepadShortcutsPanel::FindPlace() const {
    const glm::vec2 usual = UsualPlace();
    const bool isBesidePanel = Panels::Instance()->IsAnyRightPanelShowing();
    if (isBesidePanel && usual.y == warShortcutPanelPosition.y)
        return std::nullopt;
    if (!IsUnderSheet(usual))
        return usual;
    if (isBesidePanel || GameManager::IsInWarOperation() || IsUnderSheet(besideShortcutPanelPosition))
        return std::nullopt;
    return besideShortcutPanelPosition;
}

// A page may change, and its links with it, without losing the focus.
void GamepadShortcutsPanel::OnFrame() {
    if (!GameManager::IsCurrentInputGamepad())
        return Hide();
    const Ref<IFocusablePanel> panel = Panels::Instance()->FindFocusedPanel();
    const Ref<IPanelWithHyperlinks> page = RefCast<IPanelWithHyperlinks>(panel);
    hyperlinksContainer->SetActive(page && page->IsCurrentlyShowingHyperlinks());
    const Ref<TokenManager> tokens = Managers::Instance()->TokenManager();
    townsContainer->SetActive(!panel && tokens && tokens->IsWorkWaitingElsewhere());
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    placingContainer->SetActive(GameManager::IsInWarOperation() && WarRequests::IsDeploying() && camera &&
                                !camera->AreKeysBlocked());
    if (const std::optional<glm::vec2> place = FindPlace())
        ShowAt(*place);
    else
        Hide();
}
