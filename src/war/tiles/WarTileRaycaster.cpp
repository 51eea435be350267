#include "war/tiles/WarTileRaycaster.h"

#include "core/GameManager.h"
#include "map/camera/CameraManager.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/Pointer.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HoverNote.h"
#include "util/Managers.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/WarTokenManager.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarTileRaycaster> registration;
static const ManagerClass<WarTileRaycaster> slot;

namespace {

constexpr int tileLayerId = 3;

// Meshes overlap: only the drawn shape counts.
bool IsHovering(const RayHit& hit) {
    const Ref<MeshRenderer> renderer = hit.object->Get<MeshRenderer>();
    const Ref<Texture> shape = renderer ? renderer->GetMaterial().TextureOf("picture") : nullptr;
    return shape && shape->PixelAt(glm::ivec2(hit.coordinates * glm::vec2(shape->Size()))).a >= 0.5f;
}

bool CanInteractWithTile(const Ref<WarTile>& tile) {
    return tile->GetTileActionType() != TileActionType::None;
}

bool IsOfInterest(const Ref<WarTile>& tile) {
    const Ref<WarToken>& unit = tile->GetCurrentToken();
    return CanInteractWithTile(tile) || (unit && unit->IsMainUnitInBattle());
}

// An order that no tile can take kept the player's own units from being picked until it was called off.
void EndModeWithoutTarget() {
    if (Units().IsInAnyMode() && std::ranges::none_of(Map().GetEnabledTiles(), CanInteractWithTile))
        Units().EndAllModes();
}

// Whoever places units sees beside whom they will stand.
bool IsTokenInspectable(const Ref<WarToken>& unit) {
    return unit && (unit->IsMainUnitInBattle() || unit->IsCity() || War().IsDeploying());
}

// One of the player's own, who waits for orders.
bool HasUnitToPick(const WarTile& tile) {
    const Ref<WarToken>& unit = tile.GetCurrentToken();
    return unit && unit->IsSelectable() && !War().IsDeploying();
}

bool IsSubmitButtonPressed(PanelButtons& buttons) {
    return Input::IsHeld(Control::MouseLeft) || buttons.UI().Submit().IsPressed();
}

} // namespace

void WarTileRaycaster::Describe(Description<WarTileRaycaster>& description) {
    description.Fields<&WarTileRaycaster::mainCamera>();
}

void WarTileRaycaster::Initialize() {
    buttons.Hear(buttons.UI().Submit(), this, &WarTileRaycaster::BeginPress);
    buttons.Hear(buttons.UI().WarCancelSelection(), this, &WarTileRaycaster::OnWarCancelSelection);
}

// --- finding tiles

bool WarTileRaycaster::IsListening() const {
    return !GameManager::IsPaused() && GameManager::IsInWarOperation() && War().IsSetupFinished();
}

bool WarTileRaycaster::CanPoint() const {
    const Ref<CameraManager> camera = Managers::Instance()->CameraManager();
    if (!camera || War().IsDisplayingEnemyMoves() || Panels::Instance()->IsCovered(*this))
        return false;
    if (GameManager::IsCurrentInputGamepad()) // which may be choosing a unit to deploy
        return !camera->IsBlockedByUi();
    return !camera->IsPointerOverUi() &&
           (GameManager::IsCurrentInputTouch() || !GameManager::IsCursorOutsideWindow());
}

WarTileRaycaster::Tiles WarTileRaycaster::TilesAt(glm::vec2 place) const {
    const Camera* camera = mainCamera ? mainCamera.Get() : Camera::Main();
    Tiles tiles;
    if (!camera)
        return tiles;
    std::array<RayHit, 5> hits;
    const int count = camera->RayThrough(place).Cast(hits, Ray::endless, 1 << tileLayerId);
    for (int i = 0; i < count; ++i)
        if (const Ref<WarTile> tile = hits[static_cast<std::size_t>(i)].object->Get<WarTile>();
            tile && IsHovering(hits[static_cast<std::size_t>(i)]))
            tiles.push_back(tile);
    return tiles;
}

Ref<WarTile> WarTileRaycaster::GetScreenCenterTile() const {
    const Tiles tiles = TilesAt(Screen::Size() / 2);
    return tiles.empty() ? nullptr : tiles.back();
}

void WarTileRaycaster::PointAt(const Ref<WarTile>& tile) {
    ResetTiles();
    raycastedWarTile = tile;
    Map().SetHoveredWarTile(tile);
    ShowUnit(tile->GetCurrentToken());
}

void WarTileRaycaster::ShowUnit(const Ref<WarToken>& unit) {
    shownUnit = unit;
    wasFighting = unit && unit->IsMainUnitInBattle();
    WarScreen::ShowUnitUnderPointer(unit);
}

// An order was carried out where the pointer rests.
bool WarTileRaycaster::IsShownUnitOutdated() const {
    const Ref<WarToken>& unit = raycastedWarTile->GetCurrentToken();
    return unit != shownUnit || (unit && unit->IsMainUnitInBattle() != wasFighting);
}

// What can be done there is another thing by now.
void WarTileRaycaster::ShowOutcome() {
    ShowUnit(raycastedWarTile->GetCurrentToken());
    WarScreen::PointAt(nullptr);
    if (IsOfInterest(raycastedWarTile))
        WarScreen::PointAt(raycastedWarTile);
}

void WarTileRaycaster::ResetTiles() {
    if (!raycastedWarTile)
        return;
    WarScreen::PointAt(nullptr);
    ShowUnit(nullptr);
    raycastedWarTile->OnTileExit();
    raycastedWarTile = nullptr;
    Map().SetHoveredWarTile(nullptr);
}

// --- mouse and gamepad

void WarTileRaycaster::OnFrame() {
    if (!IsListening())
        return;
    if (raycastedWarTile && IsShownUnitOutdated())
        ShowOutcome();
    if (GameManager::IsCurrentInputTouch()) {
        if (War().IsDisplayingEnemyMoves())
            ResetTiles();
        return;
    }
    HoverRaycast();
    if (Input::WasPressed(Control::MouseLeft))
        BeginPress();
    if (pressedTile != raycastedWarTile)
        pressedTile = nullptr; // it was meant for another tile
    if (pressedTile && (Input::WasReleased(Control::MouseLeft) || Input::WasReleased(Control::SouthButton)))
        OnClickWarTile();
    HoldButton();
    if (Input::WasPressed(Control::MouseRight))
        callOffPlace = Input::PointerPosition();
    // The same button drags the map to where the order is to be given, or there and back.
    if (callOffPlace && Pointer::IsDrag(*callOffPlace, Input::PointerPosition(), false))
        callOffPlace.reset();
    if (Input::WasReleased(Control::MouseRight) && std::exchange(callOffPlace, std::nullopt))
        OnWarCancelSelection();
}

// The map glides under the mouse: back to the player's view, for one, when a turn begins. What has nearly
// come to rest can be aimed at.
bool WarTileRaycaster::IsMapPassing() {
    constexpr float clearly = 0.1f; // of the screen's height, per second
    const glm::vec2 ground = Camera::Main() ? Camera::Main()->ToScreen(glm::vec3(0.0f)) : glm::vec3(0.0f);
    const float way = glm::distance(ground, std::exchange(groundOnScreen, ground));
    return way > clearly * static_cast<float>(Screen::Size().y * Time::DeltaSeconds());
}

void WarTileRaycaster::HoverRaycast() {
    const bool isCenter = GameManager::IsCurrentInputGamepad();
    // Who passes is meant only by a press.
    const bool isPassing = IsMapPassing() && !isCenter && !Input::WasPressed(Control::MouseLeft);
    const Tiles tiles =
        CanPoint() ? TilesAt(isCenter ? glm::vec2(Screen::Size() / 2) : Input::PointerPosition()) : Tiles();
    if (tiles.empty())
        return ResetTiles();
    for (const Ref<WarTile>& tile : tiles) {
        if (tile == raycastedWarTile)
            return;
        if (isPassing)
            return ResetTiles();
        PointAt(tile);
        if (IsOfInterest(tile))
            return tile->OnTileEnter();
    }
}

// A gamepad's is heard before anybody answers it: what it closes doesn't open the way for it.
void WarTileRaycaster::BeginPress() {
    if (raycastedWarTile)
        EndModeWithoutTarget();
    pressedTile = raycastedWarTile;
    secondsHeld = 0.0f;
}

// A press does one thing at the most, however long it lasts.
void WarTileRaycaster::HoldButton() {
    WarScreen::HoldOn(raycastedWarTile, pressedTile ? secondsHeld : 0.0f);
    if (!IsSubmitButtonPressed(buttons) || secondsHeld >= WarConfiguration::Instance()->warActionHoldTime)
        pressedTile = nullptr;
    secondsHeld += static_cast<float>(Time::DeltaSeconds());
}

// An order costs a point too easily beside the selected unit, or where another one is meant to be picked; a
// ship its fight, wherever it sails off to; and with a gamepad, whose one button also selects, everywhere.
bool WarTileRaycaster::IsActionInstant(const Ref<WarTile>& tile) {
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    if (!tile || Units().IsInAnyMode() || War().IsDeploying())
        return false;
    if (!selected || !selected->IsTileMovable(*tile))
        return true;
    return !GameManager::IsCurrentInputGamepad() && !HasUnitToPick(*tile) && !selected->IsInBattle() &&
           !selected->GetCurrentWarTile()->IsBeside(*tile);
}

void WarTileRaycaster::OnClickWarTile() {
    if (IsActionInstant(raycastedWarTile))
        raycastedWarTile->OnTileCommitAction();
    else if (HasUnitToPick(*raycastedWarTile))
        Units().SelectToken(raycastedWarTile->GetCurrentToken());
    else
        return;
    pressedTile = nullptr;
    ShowOutcome();
}

void WarTileRaycaster::OnWarCancelSelection() {
    if (!IsListening())
        return;
    Units().DeselectAllTokens();
    Units().EndAllModes();
    WarScreen::DropDeploymentChoice();
    HoverNote::HideShown();
    ResetTiles();
    pressedTile = nullptr;
}

// --- touch

void WarTileRaycaster::OnPointerClick(const PointerEvent& event) {
    if (event.isTouch && !event.HasMoved() && IsListening() && CanPoint())
        TouchOnTapRaycast(TilesAt(event.position));
}

void WarTileRaycaster::TouchOnTapRaycast(const Tiles& tiles) {
    if (tiles.empty())
        return ResetTouchSelectionAndHideWarPanels();
    for (const Ref<WarTile>& tile : tiles)
        if (tile == raycastedWarTile || TouchTile(tile))
            return;
}

// False where nothing is to be done: another tile may lie under the finger.
bool WarTileRaycaster::TouchTile(const Ref<WarTile>& tile) {
    ResetTiles();
    EndModeWithoutTarget();
    raycastedWarTile = tile;
    // Another device may have selected the unit, or given it its order.
    const Ref<WarToken>& selected = Units().GetSelectedWarToken();
    selectedTile = selected ? selected->GetCurrentWarTile() : nullptr;
    if (selectedTile) {
        TouchSelectActionTile(tile);
        return true;
    }
    PointAt(tile);
    if (HasUnitToPick(*tile)) {
        TouchSelectUnitWarTile(tile);
        return true;
    }
    if (CanInteractWithTile(tile)) {
        WarScreen::LookAtOrder(tile);
        tile->OnTileEnter();
        return true;
    }
    if (IsTokenInspectable(tile->GetCurrentToken())) {
        WarScreen::LookAtOrder(tile);
        return true;
    }
    ResetTouchSelectionAndHideWarPanels();
    return false;
}

void WarTileRaycaster::TouchSelectUnitWarTile(const Ref<WarTile>& tile) {
    selectedTile = tile;
    WarScreen::LookAtOrder(tile);
    tile->OnTileCommitAction();
    tile->OnTileEnter();
}

void WarTileRaycaster::TouchSelectActionTile(const Ref<WarTile>& tile) {
    const Ref<WarToken>& unit = selectedTile->GetCurrentToken();
    const bool isShipsOwn = unit && unit->IsNavalUnit() && selectedTile == tile;
    if (!unit || (!unit->IsTileMovable(*tile) && !isShipsOwn))
        return ResetTouchSelectionAndHideWarPanels();
    WarScreen::LookAtOrder(tile);
    PointAt(tile);
    tile->OnTileEnter();
}

void WarTileRaycaster::ResetTouchSelection() {
    if (!GameManager::IsCurrentInputTouch())
        return;
    ResetTiles();
    if (selectedTile)
        selectedTile->OnTileExit();
    selectedTile = nullptr;
}

void WarTileRaycaster::ResetTouchSelectionAndHideWarPanels() {
    if (!GameManager::IsCurrentInputTouch())
        return;
    ResetTouchSelection();
    if (!Units().IsAnyTokenSelected() && !Units().IsInAnyMode())
        return;
    Units().DeselectAllTokens();
    Units().EndAllModes();
    WarScreen::DropDeploymentChoice();
}
