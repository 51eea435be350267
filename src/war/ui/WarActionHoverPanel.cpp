#include "war/ui/WarActionHoverPanel.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Screen.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HoverNote.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/tiles/WarTileRaycaster.h"
#include "war/ui/BattleCardPlace.h"
#include "war/ui/WarBattlePanel.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>

static const ComponentClass<WarActionHoverPanel> registration;
static const PanelClass<WarActionHoverPanel> slot;

namespace {

// From its place on the map.
constexpr float overUnit = 22.0f;
constexpr float underNumbers = -88.0f;

// The numbers of a selected unit in the north end where the order would be.
bool IsUnderNumbers(const WarTile& tile) {
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    const Ref<WarToken>& target = tile.GetCurrentToken();
    return selected && target && !target->IsMainUnitInBattle() &&
           selected->Transform().Position().z > target->Transform().Position().z;
}

bool IsUnderCard(const WarTile& tile) {
    const Ref<WarBattlePanel> cards = Panels::Instance()->WarBattlePanel();
    const Ref<WarToken>& target = tile.GetCurrentToken();
    return cards && target && target->IsMainUnitInBattle() && cards->IsCardAbove(tile);
}

} // namespace

void WarActionHoverPanel::Describe(Description<WarActionHoverPanel>& description) {
    using Self = WarActionHoverPanel;
    description
        .Fields<&Self::container, &Self::holdTimerActionContainer, &Self::holdTimerProgressContainer,
                &Self::holdTimerProgressImage, &Self::holdHint, &Self::holdTimerActionText,
                &Self::actionButton, &Self::actionButtonText>()
        .Operations<&Self::PerformAction>();
}

void WarActionHoverPanel::OnFirstFrame() {
    OnInputTypeChanged(GameManager::GetCurrentInputType());
    GameManager::Instance()->RegisterToOnInputTypeChanged(this, &WarActionHoverPanel::OnInputTypeChanged);
}

void WarActionHoverPanel::OnInputTypeChanged(GameManager::InputType inputType) {
    const bool isTouch = inputType == GameManager::InputType::Touch;
    holdTimerActionContainer->SetActive(!isTouch);
    actionButton->SetActive(isTouch);
}

void WarActionHoverPanel::Setup(const Ref<WarTile>& tile) {
    if (tile == currentWarTile)
        return;
    currentWarTile = tile;
    const TileActionType action = tile ? tile->GetTileActionType() : TileActionType::None;
    if (action == TileActionType::None || action == TileActionType::Select ||
        action == TileActionType::Fortify)
        return Hide();
    holdTimerActionText->SetText(GetTileActionName(action));
    actionButtonText->SetText(GetTileActionName(action));
    holdTimerProgressContainer->SetActive(false);
    holdHint->SetActive(!WarTileRaycaster::IsActionInstant(tile));
    FindPlace();
    Show();
}

// The card of a fight and the numbers of both units tell what the order depends on.
void WarActionHoverPanel::FindPlace() {
    float distance = overUnit;
    height = currentWarTile->GetCurrentToken() ? BattleCardPlace::overUnit : 0.0f;
    if (IsUnderCard(*currentWarTile)) {
        distance = 0.0f;
        height = BattleCardPlace::belowName;
    } else if (IsUnderNumbers(*currentWarTile)) {
        distance = underNumbers;
        height = 0.0f;
    }
    RectTransform& label = RectTransform::Of(*container);
    label.SetPivot({0.5f, distance > 0.0f ? 0.0f : 1.0f});
    label.SetAnchoredPosition({0.0f, distance});
}

// Whoever points at a unit may also have opened the note on one of its marks, which would lie over the order.
void WarActionHoverPanel::Show() {
    HoverNote::HideShown();
    container->SetActive(true);
}

void WarActionHoverPanel::Hide() {
    container->SetActive(false);
}

// "Deploy Marine" for DeployMarine.
std::string WarActionHoverPanel::GetTileActionName(TileActionType action) {
    return StringExtensions::AddSpacesOnUppercase(EnumName(action));
}

// What is selected has no label, and is given all the same.
void WarActionHoverPanel::UpdateWarActionMissclickTimer(const Ref<WarTile>& tile, float secondsHeld) {
    if (!tile || tile != currentWarTile || tile->GetTileActionType() == TileActionType::Fortify)
        return;
    const float share = secondsHeld / WarConfiguration::Instance()->warActionHoldTime;
    holdTimerProgressContainer->SetActive(secondsHeld > 0.0f);
    holdTimerProgressImage->SetFillAmount(share);
    if (share < 1.0f)
        return;
    holdTimerProgressContainer->SetActive(false);
    tile->OnTileCommitAction();
    Hide();
}

void WarActionHoverPanel::PerformAction() {
    const Ref<WarTile> tile = currentWarTile;
    if (!tile)
        return;
    tile->OnTileCommitAction();
    Managers::Instance()->WarTileRaycaster()->ResetTouchSelectionAndHideWarPanels();
    Battles().SetHoveredBattle(tile->GetCurrentBattle()); // that has just begun, or got help
    Hide();
}

const RectTransform& WarActionHoverPanel::ReadablePart() const {
    return RectTransform::Of(*container);
}

std::optional<glm::vec3> WarActionHoverPanel::PlaceOnMap() const {
    if (!currentWarTile)
        return std::nullopt;
    const Camera& camera = *Camera::Main();
    const glm::vec3 place = currentWarTile->GetTilePosition() + camera.Transform().Up() * height;
    if (currentWarTile->GetCurrentToken() || !GameManager::IsCurrentInputGamepad())
        return place;
    // The cursor would be lost behind it.
    const glm::vec3 onScreen = camera.ToScreen(place);
    const float cursor = static_cast<float>(Screen::Size().y) / 2.0f;
    return camera.ToWorld({onScreen.x, std::max(onScreen.y, cursor)}, onScreen.z);
}
