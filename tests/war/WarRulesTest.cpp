#include "war/WarFixture.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/OperationData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "saves/SaveFile.h"
#include "war/WarConfiguration.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattleManager.h"
#include "war/enemy/EnemyRules.h"
#include "war/lines/WarSupplyLineManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/units/UnitActions.h"
#include "war/units/WarDeployment.h"

#include <gmock/gmock.h>

namespace {

using Action = TokenActionType;
using Effect = WarTokenStatusEffectType;

class WarRulesTest : public WarFixture {
protected:
    void SetUp() override {
        WarFixture::SetUp();
        BeginFirstPhase();
        Clear();
        ArticyLuaHelper::Run("PauseEnemyActions()");
    }
    static Action Offer(const Ref<WarToken>& unit, const std::string& tile) {
        return unit->GetAvailableActionToTile(*Tile(tile)).actionType;
    }
};

} // namespace

TEST_F(WarRulesTest, AUnitIsOfferedTheFirstActionThatFits) {
    const Ref<WarToken> infantry = Place("Army_Infantry", "Stenna Fields");
    const Ref<WarToken> foe = Place("Kastmoor_Infantry", "Mill Hill");
    Place("Army_Infantry", "Lantern Head");
    EXPECT_EQ(Offer(infantry, "Stenna Fields"), Action::Fortify);
    EXPECT_EQ(Offer(infantry, "Lantern Head"), Action::Swap);
    EXPECT_EQ(Offer(infantry, "Mill Hill"), Action::StartBattle);
    EXPECT_EQ(Offer(infantry, "Ford"), Action::Move);
    EXPECT_EQ(Offer(infantry, "Junction"), Action::None);
    foe->TakeDamage(99);
    EXPECT_EQ(Offer(infantry, "Mill Hill"), Action::Overrun);
    Tile("Ford")->SetLockState(true);
    EXPECT_EQ(Offer(infantry, "Ford"), Action::None);
}

// A step between two tiles of a line once turned over everything between them in its list.
TEST_F(WarRulesTest, TanksPassOneTileOfALineAndTakeIt) {
    const Ref<WarToken> tanks = Place("Army_Tanks", "Stenna Fields");
    EXPECT_EQ(Offer(tanks, "Junction"), Action::Move);
    Act("Stenna Fields", "Junction");
    EXPECT_TRUE(Tile("Mill Hill")->IsHeldBy(WarAllegiance::Player));
    EXPECT_TRUE(Tile("Merrowick")->IsHeldBy(WarAllegiance::Enemy));

    const Ref<WarToken> infantry = Place("Army_Infantry", "High Farms");
    Place("Kastmoor_Infantry", "Railhead");
    UnitActions::Move(*infantry, Tile("Grey Pass"), true, TokenAnimationType::Move);
    EXPECT_TRUE(infantry->IsMovementLocked());
}

TEST_F(WarRulesTest, AValueIsWhatAllOfItsPartsAddUpTo) {
    const Ref<WarToken> tanks = Place("Army_Tanks", "Stenna Fields");
    const Ref<WarToken> rifles = Place("Kastmoor_Rifles", "Grey Pass");
    EXPECT_EQ(rifles->GetCurrentDefence(), 4 + 1 + 1); // the mountain and its fort
    rifles->AddTokenStatusEffect(Effect::Fortify);
    EXPECT_EQ(rifles->GetCurrentDefence(), 7);
    tanks->AddTokenStatusEffect(Effect::IncreasedAttack);
    tanks->AddTokenStatusEffect(Effect::DecreasedAttack);
    EXPECT_EQ(tanks->GetCurrentAttack(), 8);
    tanks->AddTokenStatusEffect(Effect::Bombed);
    EXPECT_EQ(tanks->GetCurrentAttack(), 0);
    const Ref<WarToken> port = UnitOn("Merrowick");
    EXPECT_EQ(port->GetCurrentDefence(),
              port->Type().defence + WarConfiguration::Instance()->supplyDefenceModifier);
    Managers::Instance()->WarSupplyLineManager()->BreakSupplyLine(Tile("Qoll Gate"));
    EXPECT_EQ(port->GetCurrentDefence(), port->Type().defence);
}

// Empty ground fell although the map was hatched there.
TEST_F(WarRulesTest, FlakKeepsBombersFromEmptyGroundToo) {
    for (const auto& [tile, isOpen] :
         {std::pair("High Farms", false), {"Railhead", false}, {"Marsh", true}}) {
        Units().ToggleBombingMode(true);
        EXPECT_EQ(Tile(tile)->GetTileActionType() == TileActionType::Bomb, isOpen) << tile;
        Tile(tile)->OnTileCommitAction();
        EXPECT_EQ(Tile(tile)->IsHeldBy(WarAllegiance::Player), isOpen) << tile;
    }
}

// The move was lost: ships in the narrows closed the water again at once.
TEST_F(WarRulesTest, NoBombFallsOnEmptyWater) {
    Place("Kastmoor_Cruiser", "West Narrows");
    Place("Kastmoor_Gunboat", "East Narrows");
    ASSERT_TRUE(Tile("South Water")->IsHeldBy(WarAllegiance::Enemy));
    const int points = War().GetCurrentActionPoints();
    Units().ToggleBombingMode(true);
    EXPECT_EQ(Tile("South Water")->GetTileActionType(), TileActionType::None);
    Tile("South Water")->OnTileCommitAction();
    EXPECT_EQ(War().GetCurrentActionPoints(), points);
    EXPECT_EQ(War().CurrentAirStrikeCooldown(), 0);
}

// The bombers' button counted it as a target.
TEST_F(WarRulesTest, NothingIsPromisedOnALockedTile) {
    Units().ToggleBombingMode(true);
    for (const bool isLocked : {false, true}) {
        Tile("Marsh")->SetLockState(isLocked);
        EXPECT_EQ(Tile("Marsh")->GetTileActionType(), isLocked ? TileActionType::None : TileActionType::Bomb);
    }
}

// The cards promised it, but no enemy's turn follows the last one. What goes on in May is settled in June.
TEST_F(WarRulesTest, TheLastFightsOfAWarAreSettled) {
    for (const bool isLast : {false, true}) {
        while (War().GetCurrentWarTurn() < WarConfiguration::Instance()->phaseWarTurnLimit)
            EndTurn();
        Clear();
        const Ref<WarToken> tanks = Place("Army_Tanks", "Stenna Fields");
        const Ref<WarToken> infantry = Place("Kastmoor_Infantry", "Mill Hill");
        Managers::Instance()->WarBattleManager()->StartBattle(tanks, infantry, false);
        EndTurn();
        EXPECT_EQ(infantry->GetRemainingOrganization() < infantry->Type().organization, isLast);
        EXPECT_EQ(infantry->IsInBattle(), !isLast) << "its card would promise more";
        EndPhase();
        if (!isLast)
            Begin("Vexla_Merrowick_2");
    }
}

// What a won battle had brought was told, and the enemy's batteries and airmen struck behind it.
TEST_F(WarRulesTest, NothingHappensBehindWhatIsTold) {
    const Ref<WarToken> infantry = Place("Army_Infantry", "Stenna Fields");
    infantry->AddTokenStatusEffect(Effect::Bombed);
    War().EndWarTurn();
    StepUntil([] { return War().IsDisplayingEnemyMoves(); });
    War().SetIsWarFlowPaused(true);
    Step(20, 2.0);
    EXPECT_TRUE(infantry->IsBombed());
    War().SetIsWarFlowPaused(false);
    StepUntil([] { return !War().IsEndingTurn(); });
    EXPECT_FALSE(infantry->IsBombed());

    const Ref<WarToken> foe = Place("Kastmoor_Infantry", "Mill Hill");
    foe->TakeDamage(5);
    Managers::Instance()->WarBattleManager()->StartBattle(infantry, foe, false);
    Place("Army_Infantry", "Lower Teeth")->ExecuteAction({Tile("Mill Hill"), Action::SupportAttacker});
    War().EndWarTurn();
    StepUntil([&] { return foe->GetCurrentWarTile() != Tile("Mill Hill"); });
    War().SetIsWarFlowPaused(true);
    Step(20, 2.0);
    EXPECT_FALSE(UnitOn("Mill Hill")) << "the winner moved in";
    War().SetIsWarFlowPaused(false);
    StepUntil([] { return !War().IsEndingTurn(); });
    EXPECT_EQ(UnitOn("Mill Hill"), infantry);
}

TEST_F(WarRulesTest, ABattleEndsAsItsTotalsSay) {
    struct Case {
        int attackerLeft, defenderLeft;
        bool hasRefuge;
        BattleRules::Outcome outcome;
    };
    for (const Case& test : {Case{6, 6, true, BattleRules::Outcome::GoesOn},
                             Case{6, 1, true, BattleRules::Outcome::DefenderFallsBack},
                             Case{6, 1, false, BattleRules::Outcome::DefenderDies}}) {
        Clear();
        const Ref<WarToken> attacker = Place("Army_Infantry", "Stenna Fields");
        const Ref<WarToken> defender = Place("Kastmoor_Infantry", "Mill Hill");
        attacker->TakeDamage(6 - test.attackerLeft);
        defender->TakeDamage(6 - test.defenderLeft);
        if (!test.hasRefuge)
            for (const Ref<WarTile>& tile : Tile("Mill Hill")->GetAdjacentTiles(1))
                if (!tile->GetCurrentToken())
                    Place("Kastmoor_Infantry", std::string(tile->TileName()))
                        ->AddTokenStatusEffect(Effect::MovementLocked);
        Managers::Instance()->WarBattleManager()->StartBattle(attacker, defender, false);
        EXPECT_EQ(BattleRules::Resolve(*attacker->GetCurrentBattle()).outcome, test.outcome);
        Managers::Instance()->WarBattleManager()->Setup();
        attacker->SetCurrentBattle(nullptr);
        defender->SetCurrentBattle(nullptr);
    }
}

// Its card told of a wall and a supply that were no longer so.
TEST_F(WarRulesTest, ABattleFollowsWhatScriptsDoToTheGround) {
    const Ref<WarToken> port = UnitOn("Merrowick");
    const Ref<WarToken> foe = Place("Kastmoor_Infantry", "Mill Hill");
    WarBattleManager& battles = *Managers::Instance()->WarBattleManager();
    battles.StartBattle(Place("Army_Tanks", "High Farms"), port, false);
    battles.StartBattle(Place("Army_Tanks", "Stenna Fields"), foe, false);
    DialogueState::Run(R"(BreakSupplyLine("Qoll Gate"))");
    EXPECT_EQ(port->GetCurrentBattle()->totalDefence, port->GetCurrentDefence());
    DialogueState::Run(R"(SetTileFortLevel("Mill Hill", 1))");
    EXPECT_EQ(foe->GetCurrentBattle()->totalDefence, foe->GetCurrentDefence());
}

// A supporter kept its dust wherever it went.
TEST_F(WarRulesTest, DustLiesOnlyWhereSomebodyFights) {
    const Ref<WarToken> tanks = Place("Army_Tanks", "Stenna Fields");
    const Ref<WarToken> helper = Place("Army_Infantry", "West Cliffs");
    const SceneObject* dust = helper->Object().Find("Model/Upright/Dust");
    WarBattleManager& battles = *Managers::Instance()->WarBattleManager();
    battles.StartBattle(tanks, Place("Kastmoor_Infantry", "Mill Hill"), false);
    battles.Support(tanks->GetCurrentBattle(), helper, true, false);
    EXPECT_TRUE(dust->IsActive());
    UnitActions::LeaveBattle(*helper);
    EXPECT_FALSE(dust->IsActive());
}

// A ship sunk while attacking was counted as deployed for ever, and came back after the operation.
TEST_F(WarRulesTest, WhoDiesInActionCountsOnceAsDead) {
    const Ref<WarUnitTypeData> type = WarConfiguration::Instance()->FindUnitType("Army_Gunboat");
    War().SetWarState(WarFlowManager::WarState::InitialDeployment);
    WarDeployment::DeployToken(type, Tile("Stenna Roads"));
    const int free = type->UnitTotalCount();
    const int deployed = type->UnitDeployedCount();
    UnitOn("Stenna Roads")->TakeDamage(99);
    EXPECT_EQ(type->UnitTotalCount(), free);
    EXPECT_EQ(type->UnitDeployedCount(), deployed - 1);
    EXPECT_EQ(type->UnitDeadCount(), 1);
    EXPECT_TRUE(Tile("Stenna Roads")->IsHeldBy(WarAllegiance::EmptySea));
}

// It sailed from one shelter to the next for the whole war, and never fought.
TEST_F(WarRulesTest, AShipInShelterSeeksNoOther) {
    const Ref<WarToken> ship = Place("Kastmoor_Gunboat", "South Water");
    Place("Army_Cruiser", "Lamp Water");
    EXPECT_FALSE(EnemyRules::DecideForShip(*ship, nullptr).action.tile);
    EXPECT_EQ(EnemyRules::DecideForShip(*ship, Tile("Lamp Water")).action.actionType, Action::StartBattle);
}

TEST_F(WarRulesTest, ShipsInBothNarrowsCloseTheBay) {
    Place("Army_Cruiser", "West Narrows");
    const Ref<WarToken> gunboat = Place("Kastmoor_Gunboat", "Merrow Bay");
    EXPECT_FALSE(gunboat->IsBlockaded());
    const Ref<WarToken> second = Place("Army_Gunboat", "East Narrows");
    EXPECT_TRUE(gunboat->IsBlockaded());
    EXPECT_TRUE(Tile("South Water")->IsHeldBy(WarAllegiance::Player));
    EXPECT_FALSE(Tile("Open Sea")->IsClosedTo(WarAllegiance::Enemy)); // whoever is kept out may sail past
    Act("East Narrows", "West Narrows"); // they change places, and it stays closed
    EXPECT_EQ(UnitOn("West Narrows"), second);
    EXPECT_TRUE(gunboat->IsBlockaded());
    Act("West Narrows", "Lamp Water");
    EXPECT_FALSE(gunboat->IsBlockaded());
    EXPECT_FALSE(second->Has(Effect::Blockading));
}

// The counts of the lost attempt stayed: a unit stood on the map and among the dead.
TEST_F(WarRulesTest, APhaseThatWasBrokenOffBeginsAnewWithAllItsUnits) {
    const Ref<WarToken> infantry = Place("Army_Infantry", "Stenna Fields");
    const Ref<WarUnitTypeData> type = WarConfiguration::Instance()->FindUnitType("Army_Infantry");
    while (!War().IsShowingEndWarFragmentButton())
        EndTurn();
    EndPhase();
    Begin("Vexla_Merrowick_2");
    const int deployed = type->UnitDeployedCount();
    const std::size_t units = Units().GetWarTokens().size();
    UnitOn("Stenna Fields")->Kill(true);
    EXPECT_EQ(type->UnitDeployedCount(), deployed - 1);
    Begin("Vexla_Merrowick_2");
    EXPECT_EQ(type->UnitDeployedCount(), deployed);
    EXPECT_EQ(Units().GetWarTokens().size(), units);
}

// One record of a damaged save broke off every turn of the enemy's from then on.
TEST_F(WarRulesTest, OnlyWhoFacesTheOtherFightsOnAfterALoad) {
    const std::string infantry = Place("Army_Infantry", "Stenna Fields")->GetCurrentGuid();
    const std::string enemy = Place("Kastmoor_Infantry", "Mill Hill")->GetCurrentGuid();
    const std::string farAway = Place("Kastmoor_Infantry", "Railhead")->GetCurrentGuid();
    const auto battle = [](const std::string& attacker, const std::string& defender) {
        return WarSaveData::WarBattleSaveData{WarBattleType::Land, attacker, defender, {attacker}, {}};
    };
    Managers::Instance()->WarBattleManager()->SetupFromSaveData(
        {battle(infantry, farAway), battle(infantry, infantry), battle(infantry, enemy),
         battle(enemy, infantry)});
    EXPECT_EQ(Managers::Instance()->WarBattleManager()->GetCurrentBattles().size(), 1u);
    EXPECT_EQ(Fault(), "");
}

TEST_F(WarRulesTest, ScriptsNameTilesSidesAndTypesThatThereAre) {
    Place("Army_Infantry", "Stenna Fields");
    Place("Kastmoor_Infantry", "Mill Hill");
    for (const char* script : {R"(SpawnWarToken("../../secret", "Ford", "enemy"))",
                               R"(SpawnWarToken("Kastmoor_Infantry", "Nowhere", "Enemy"))",
                               R"(SpawnWarToken("Kastmoor_Infantry", "Ford", "Nobody"))",
                               R"(AddWarTokenStatusEffect("Mill Hill", "Cold"))"})
        DialogueState::Run(script);
    EXPECT_FALSE(UnitOn("Ford"));
    DialogueState::Run(R"(SpawnWarToken("Kastmoor_Infantry", "Ford", "enemy"))");
    EXPECT_TRUE(UnitOn("Ford")->IsEnemys());
    DialogueState::Run(R"(AddWarTokenStatusEffect("Ford", "bombed"))");
    EXPECT_TRUE(UnitOn("Ford")->IsBombed());
    DialogueState::Run(R"(MoveWarToken("Stenna Fields", "Ford"))");
    EXPECT_TRUE(UnitOn("Ford")->IsPlayers());
    EXPECT_EQ(Fault(), "");
}

// To call reinforcements off cost a move for it, and who began anew had it in the stock.
TEST_F(WarRulesTest, AUnitThatAScriptPlacesIsNoOrderOfThePlayers) {
    const Ref<WarUnitTypeData> tanks = WarConfiguration::Instance()->FindUnitType("Army_Tanks");
    const int free = tanks->UnitTotalCount();
    const int points = War().GetCurrentActionPoints();
    DialogueState::Run(R"(SpawnWarToken("Army_Tanks", "Lantern Head", "Player"))");
    War().OnReinforcementFinished();
    EXPECT_EQ(War().GetCurrentActionPoints(), points);
    WarDeployment::ResetPlayerTokens();
    EXPECT_TRUE(UnitOn("Lantern Head"));
    EXPECT_EQ(tanks->UnitTotalCount(), free);
}

// The tile lay empty for two seconds. An enemy beside it walked in, and who had been announced never came.
TEST_F(WarRulesTest, WhoAScriptSendsTakesTheTileAtOnce) {
    Place("Army_Infantry", "Stenna Fields");
    DialogueState::Run(R"(SpawnWarToken("Army_Tanks", "Stenna Fields", "Player"))");
    EXPECT_EQ(UnitOn("Stenna Fields")->Type().AssetName(), "Army_Tanks");
}

// Merrowick stood on High Farms, or was gone.
TEST_F(WarRulesTest, NoScriptPushesATownAside) {
    const Ref<WarToken> town = UnitOn("Merrowick");
    Place("Kastmoor_Infantry", "Railhead");
    DialogueState::Run(R"(SpawnWarToken("Kastmoor_Rifles", "Merrowick", "Enemy"))");
    DialogueState::Run(R"(MoveWarToken("Railhead", "Merrowick"))");
    Step(10);
    EXPECT_EQ(UnitOn("Merrowick"), town);
    EXPECT_EQ(Units().GetWarTokens().size(), 4u); // with both towns
    EXPECT_EQ(Fault(), "");
}

TEST_F(WarRulesTest, TheDeadStayCountedUnlessUnitsOfALostWarComeHome) {
    const Ref<WarUnitTypeData> infantry = WarConfiguration::Instance()->FindUnitType("Army_Infantry");
    War().SetIsAnyOperationInProgress(false);
    for (const Ref<WarUnitTypeData>& type : WarConfiguration::Instance()->allWarUnitTypeDatas)
        if (!type->IsCity())
            type->SetUnitDeployedCount(0);
    infantry->SetUnitDeadCount(3);
    War().Setup();
    EXPECT_EQ(infantry->UnitDeadCount(), 3);
    infantry->SetUnitDeployedCount(1);
    War().Setup();
    EXPECT_EQ(infantry->UnitDeadCount(), 0);
    EXPECT_EQ(infantry->UnitDeployedCount(), 0);
}
