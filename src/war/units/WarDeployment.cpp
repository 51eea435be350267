#include "war/units/WarDeployment.h"

#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/operations/WarScreen.h"
#include "war/tiles/WarTile.h"
#include "war/units/UnitActions.h"
#include "war/units/WarTokenManager.h"

namespace {

// What becomes of a place on the map and those who wait for it.
Ref<WarToken> Land(const Ref<WarUnitTypeData>& type, const Ref<WarTile>& tile, WarAllegiance side,
                   TokenAnimationType animation, const char* news) {
    Units().DeselectAllTokens();
    WarScreen::LookAt(tile);
    if (tile->GetCurrentToken())
        tile->GetCurrentToken()->Kill(true);
    const Ref<WarToken> unit = Units().CreateWarToken(
        {.startingTileName = std::string(tile->TileName()), .unitType = type, .allegiance = side});
    unit->PlayTokenAnimation(animation);
    WarScreen::GoodNews(unit, news);
    unit->SetIsDeploymentConfirmed(true);
    Units().ShowArrival();
    return unit;
}

} // namespace

void WarDeployment::DeployToken(const Ref<WarUnitTypeData>& unitType, const Ref<WarTile>& tile) {
    const Ref<WarToken> unit =
        Units().CreateWarToken({.startingTileName = std::string(tile->TileName()), .unitType = unitType});
    if (!unit)
        return;
    unitType->SetUnitDeployedCount(unitType->UnitDeployedCount() + 1);
    unitType->SetUnitTotalCount(unitType->UnitTotalCount() - 1);
    Units().ShowArrival();
    WarScreen::UnitDeployed(unit);
}

void WarDeployment::ResetPlayerTokens() {
    const std::vector<Ref<WarToken>> units = Units().GetWarTokens(); // each leaves the list
    for (const Ref<WarToken>& unit : units)
        if (unit->IsPlayers() && !unit->IsCity() && !unit->IsDeployedWithInstruction())
            UnitActions::TakeBack(*unit);
    Units().ShowArrival();
}

void WarDeployment::ConfirmDeploymentForAllTokens() {
    for (const Ref<WarToken>& unit : Units().GetWarTokens()) {
        if (unit->IsDeploymentConfirmed())
            continue;
        unit->SetIsDeploymentConfirmed(true);
        if (unit->IsPlayers())
            WarScreen::GoodNews(unit, "Deployed!");
    }
}

void WarDeployment::DeployParatrooper(const Ref<WarTile>& tile, WarAllegiance side) {
    const Ref<WarUnitTypeData>& type = WarConfiguration::Instance()->paratrooperUnitTypeData;
    if (!type)
        return;
    if (side == WarAllegiance::Enemy) {
        War().SpendEnemyParatrooper(1);
    } else {
        War().SpendActionPoints(1);
        War().SpendParatrooper();
        Units().ToggleParatrooperMode(false);
    }
    Land(type, tile, side, TokenAnimationType::Paradrop, "Paradrop!");
}

void WarDeployment::DeployMarine(const Ref<WarTile>& tile) {
    const Ref<WarUnitTypeData>& type = WarConfiguration::Instance()->marineUnitTypeData;
    if (!type)
        return;
    War().SpendActionPoints(1);
    War().SpendMarine();
    Units().ToggleNavalInvasionMode(false);
    Land(type, tile, WarAllegiance::Player, TokenAnimationType::NavalInvasion, "Naval Invasion!");
}
