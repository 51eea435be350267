#include "war/WarFixture.h"

#include "platform/assets/AssetFiles.h"
#include "platform/dialogue/DialogueState.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarBattleManager.h"
#include "war/battles/WarDice.h"
#include "war/tiles/WarTileManager.h"

#include <algorithm>
#include <set>

void WarFixture::SetUp() {
    const std::string source = VELMARCH_SOURCE_DIR;
    AssetFiles::SetRoots({source + "/tests/war/game", source + "/assets", source + "/build/art"});
    Start();
    Saves().CreateNewCampaign("May");
    Step(3);
    DialogueState::WriteVariable("VexlaDLCSetup.IsPrologueFinished", true);
    Saves().ManualSave("May");
    Step(3);
    Enter("Vexla");
    WarDice::Seed(1);
}

Ref<WarTile> WarFixture::Tile(const std::string& name) {
    return Managers::Instance()->WarTileManager()->GetTileByName(name);
}

void WarFixture::Clear() {
    const std::vector<Ref<WarToken>> units = Units().GetWarTokens();
    for (const Ref<WarToken>& unit : units)
        if (!unit->IsCity())
            unit->Kill(false);
}

Ref<WarToken> WarFixture::Place(const std::string& type, const std::string& tileName) {
    const WarAllegiance side = type.starts_with("Kastmoor") ? WarAllegiance::Enemy : WarAllegiance::Player;
    return Units().CreateWarToken({.startingTileName = tileName,
                                   .unitType = WarConfiguration::Instance()->FindUnitType(type),
                                   .allegiance = side});
}

void WarFixture::Act(const std::string& from, const std::string& to) {
    Units().DeselectAllTokens();
    Tile(from)->OnTileCommitAction();
    Tile(to)->OnTileCommitAction();
}

void WarFixture::SetUnits(const std::string& type, int free) {
    WarConfiguration::Instance()->FindUnitType(type)->SetUnitTotalCount(free);
}

void WarFixture::BeginFirstPhase() {
    Begin("Vexla_Merrowick_1");
    WarGame::Deploy();
}

void WarFixture::EndPhase() {
    ASSERT_TRUE(War().IsShowingEndWarFragmentButton());
    game.EndPhase();
}

std::string WarFixture::Fault() {
    std::set<const WarToken*> placed;
    for (const Ref<WarTile>& tile : Managers::Instance()->WarTileManager()->GetEnabledTiles()) {
        const Ref<WarToken>& unit = tile->GetCurrentToken();
        if (!unit)
            continue;
        if (unit->IsDead() || unit->GetCurrentWarTile() != tile || !placed.insert(unit.Get()).second)
            return std::string(tile->TileName()) + " has a unit that is elsewhere";
        if (!tile->IsHeldBy(unit->GetTokenAllegiance()))
            return std::string(tile->TileName()) + " is of another side than its unit";
        if (tile->IsSea() != unit->IsNavalUnit())
            return std::string(tile->TileName()) + " has a unit that can't be there";
    }
    for (const Ref<WarToken>& unit : Units().GetWarTokens()) {
        const std::string name =
            unit->Type().AssetName() + " on " + std::string(unit->GetCurrentWarTile()->TileName());
        if (!placed.contains(unit.Get()))
            return name + " is unknown to its tile";
        if (unit->GetRemainingOrganization() < 0 ||
            unit->GetRemainingOrganization() > unit->Type().organization)
            return name + " has an organization of " + std::to_string(unit->GetRemainingOrganization());
        int battles = 0;
        for (const Ref<WarBattle>& battle : Managers::Instance()->WarBattleManager()->GetCurrentBattles())
            battles += static_cast<int>(std::ranges::count(battle->Units(), unit));
        if (battles != (unit->IsInBattle() ? 1 : 0))
            return name + " is listed in " + std::to_string(battles) + " battles";
    }
    return "";
}
