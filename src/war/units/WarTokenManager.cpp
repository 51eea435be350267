#include "war/units/WarTokenManager.h"

#include "core/GameManager.h"
#include "core/VelmarchControls.h"
#include "platform/scene/Description.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "war/WarManagers.h"
#include "war/lines/WarNavalBlockadeManager.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarOperationManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>

static const ComponentClass<WarTokenManager> registration;
static const ManagerClass<WarTokenManager> slot;

void WarTokenManager::Describe(Description<WarTokenManager>& description) {
    using Self = WarTokenManager;
    description.Fields<&Self::warTokenContainer, &Self::templateWarToken, &Self::tokenAIWaitTime,
                       &Self::strikeWaitTime, &Self::tokenDestroyDelay>();
}

WarTokenManager::WarTokenManager() : controls(std::make_unique<VelmarchControls>()) {}
WarTokenManager::~WarTokenManager() = default;

void WarTokenManager::OnCreated() {
    controls->UI().EscapeMenu().Performed().Add(this, &WarTokenManager::OnEscapeMenu);
    controls->UI().Enable();
}

void WarTokenManager::OnDestroyed() {
    controls->UI().Disable();
}

void WarTokenManager::OnEscapeMenu() {
    if (!GameManager::IsInWarOperation())
        return;
    DeselectAllTokens();
    WarScreen::DropSelection();
}

// --- set-up

void WarTokenManager::Setup() {
    RemoveAllTokenInstances();
    enemy.Clear();
    const Ref<WarOperation> operation = Managers::Instance()->WarOperationManager()->GetCurrentOperation();
    if (!operation)
        return;
    for (const auto& units :
         {operation->GetPlayerCityTokens(), operation->GetEnemyCityTokens(), operation->GetEnemyTokens()})
        for (const WarTokenData& unit : units)
            CreateWarToken(unit);
    ShowArrival();
}

void WarTokenManager::SetupFromSaveData(const std::vector<WarSaveData::WarTokenSaveData>& saved) {
    RemoveAllTokenInstances();
    for (const WarSaveData::WarTokenSaveData& record : saved)
        Restore(record);
    Managers::Instance()->WarNavalBlockadeManager()->SetupNavalBlockades();
    SetCoastalArtilleryEffectsForNavalTokens();
    WarScreen::RefreshCities();
    ShowArrival();
}

void WarTokenManager::Restore(const WarSaveData::WarTokenSaveData& record) {
    std::string_view tileName = record.tileName;
    if (tileName.starts_with(WarTile::objectPrefix))
        tileName.remove_prefix(WarTile::objectPrefix.size());
    const Ref<WarTile> tile = Map().GetEnabledTileByName(tileName);
    const Ref<WarUnitTypeData> type = WarConfiguration::Instance()->FindUnitType(record.unitTypeName);
    if (!tile || !type || record.allegiance == WarAllegiance::EmptySea)
        return;
    const WarTokenData data{.startingTileName = std::string(tileName),
                            .unitType = type,
                            .allegiance = record.allegiance,
                            .guid = record.guid,
                            .isDeployedWithInstruction = record.isDeployedWithInstruction};
    const Ref<WarToken> unit = Place(data, &WarToken::OperationStartTokenSetup);
    if (!unit)
        return;
    const int whole = unit->GetRemainingOrganization();
    if (const int damage = whole - std::clamp(record.remainingOrganization, 0, whole))
        unit->TakeDamage(damage);
    unit->RemoveAllTokenStatusEffect();
    for (const WarTokenStatusEffectType effect : record.tokenStatusEffects)
        unit->AddTokenStatusEffect(effect);
}

Ref<WarToken> WarTokenManager::CreateWarToken(const WarTokenData& data) {
    return Place(data, &WarToken::Setup);
}

Ref<WarToken> WarTokenManager::Place(const WarTokenData& data,
                                     void (WarToken::*setUp)(const WarTokenData& data)) {
    const Ref<WarTile> tile = Map().GetTileByName(data.startingTileName);
    if (!tile)
        return nullptr;
    if (tile->GetCurrentToken()) {
        Log::Error("Tile_" + tile->Object().Name() + " already has a token. Check operation configuration.");
        return nullptr;
    }
    SceneObject& object = templateWarToken->Object().Copy(warTokenContainer.Get());
    object.SetName(data.unitType->AssetName());
    const Ref<WarToken> unit = object.Get<WarToken>();
    instantiatedWarTokens.push_back(unit);
    (unit.Get()->*setUp)(data);
    return unit;
}

void WarTokenManager::RemoveAllTokenInstances() {
    for (const Ref<WarToken>& unit : instantiatedWarTokens)
        unit->Object().Destroy();
    instantiatedWarTokens.clear();
    selectedToken = hoveredOverToken = nullptr;
}

void WarTokenManager::DestroyToken(const Ref<WarToken>& unit) {
    enemy.OnUnitGone(*unit);
    std::erase(instantiatedWarTokens, unit);
    SetAllTokenActions();
    Bury(unit);
}

Sequence WarTokenManager::Bury(Ref<WarToken> unit) {
    co_await Seconds(tokenDestroyDelay);
    if (unit)
        unit->Object().Destroy();
}

void WarTokenManager::ShowArrival() {
    WarScreen::RefreshUnits();
    for (const Ref<WarToken>& unit : instantiatedWarTokens)
        if (!unit->IsInBattle())
            unit->LookAtClosestOpponentToken();
}

// --- finding units

std::vector<Ref<WarToken>> WarTokenManager::GetCityTokens() const {
    std::vector<Ref<WarToken>> cities;
    std::ranges::copy_if(instantiatedWarTokens, std::back_inserter(cities),
                         [](const Ref<WarToken>& unit) { return unit->IsCity(); });
    return cities;
}

int WarTokenManager::CountUnits(WarAllegiance side) const {
    return static_cast<int>(std::ranges::count_if(instantiatedWarTokens, [side](const Ref<WarToken>& unit) {
        return !unit->IsCity() && unit->GetTokenAllegiance() == side;
    }));
}

Ref<WarToken> WarTokenManager::FindToken(std::string_view guid) const {
    const auto found = std::ranges::find(instantiatedWarTokens, guid, [](const Ref<WarToken>& unit) {
        return std::string_view(unit->GetCurrentGuid());
    });
    return found == instantiatedWarTokens.end() ? nullptr : *found;
}

void WarTokenManager::SetCoastalArtilleryEffectsForNavalTokens() {
    for (const Ref<WarToken>& unit : std::vector<Ref<WarToken>>(instantiatedWarTokens))
        if (unit->GetCurrentWarTile())
            unit->RenewTileMarks();
}

// --- selection

void WarTokenManager::SelectToken(const Ref<WarToken>& unit) {
    if (unit == selectedToken || !unit->TakesOrders())
        return;
    DeselectAllTokens();
    selectedToken = unit;
    unit->Select(true);
    WarScreen::ShowSelection(unit);
    onTokenSelected.Raise(unit);
}

void WarTokenManager::DeselectAllTokens() {
    const bool wasPlayers = selectedToken && selectedToken->IsPlayers();
    selectedToken = nullptr;
    if (wasPlayers)
        WarScreen::ShowSelection(nullptr);
    for (const Ref<WarToken>& unit : instantiatedWarTokens) {
        unit->Select(false);
        unit->Hover(false);
    }
}

void WarTokenManager::HoverOverToken(const Ref<WarToken>& unit) {
    if (unit == selectedToken || !unit->TakesOrders())
        return;
    hoveredOverToken = unit;
    unit->Hover(true);
}

void WarTokenManager::StopHoverOverToken(const Ref<WarToken>& unit) {
    if (unit == selectedToken || unit->IsMovementLocked())
        return;
    hoveredOverToken = nullptr;
    unit->Hover(false);
}

// --- what the player has called in

void WarTokenManager::SetMode(bool Modes::*mode, bool state) {
    if (modes.*mode == state)
        return;
    modes.*mode = state;
    if (state)
        DeselectAllTokens();
    WarScreen::ShowModes();
}

void WarTokenManager::EndAllModes() {
    modes = {};
    WarScreen::ShowModes();
}

bool WarTokenManager::IsInAnyMode() const {
    return modes.bombing || modes.airSupport || modes.paratrooper || modes.navalInvasion;
}
