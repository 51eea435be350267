#include "war/WarFixture.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/TutorialPageData.h"
#include "platform/assets/Assets.h"
#include "support/WarPlayer.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "war/WarConfiguration.h"
#include "war/battles/WarDice.h"
#include "war/operations/WarObjectiveData.h"
#include "war/operations/WarOperationData.h"
#include "war/tiles/WarTileManager.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace {

class WarContentTest : public WarFixture {
protected:
    static std::vector<WarTokenData> UnitsOf(const WarOperationData& operation) {
        std::vector<WarTokenData> units;
        for (const auto* groups :
             {&operation.playerCityTokens, &operation.enemyCityTokens, &operation.enemyTokens})
            for (const ConditionalWarTokenData& group : *groups)
                units.insert(units.end(), group.tokens.begin(), group.tokens.end());
        return units;
    }
};

} // namespace

// What the code relies on and can't tell the author.
TEST_F(WarContentTest, OperationsStandOnTheirMap) {
    for (const char* file : {"war/Merrowick.xml", "war/Exercise.xml"}) {
        const Ref<WarOperationData> operation = Assets::Load<WarOperationData>(file);
        const std::vector<WarTileData>& tiles = operation->tileData.front().tiles;
        const auto find = [&](const std::string& name) {
            const auto row = std::ranges::find(tiles, name, &WarTileData::tileName);
            return row == tiles.end() ? nullptr : &*row;
        };
        for (const std::string& name : operation->includedTileNames)
            EXPECT_TRUE(find(name)) << file << ": " << name << " has no row";
        std::vector<std::string> taken;
        for (const WarTokenData& unit : UnitsOf(*operation)) {
            const WarTileData* tile = find(unit.startingTileName);
            ASSERT_TRUE(tile) << file << ": a unit stands on " << unit.startingTileName;
            EXPECT_EQ(std::ranges::count(taken, unit.startingTileName), 0) << unit.startingTileName;
            taken.push_back(unit.startingTileName);
            if (unit.unitType->IsCity())
                EXPECT_EQ(tile->startingAllegiance, unit.allegiance) << unit.startingTileName;
            else
                EXPECT_TRUE(unit.unitType->CanMoveToTileType(tile->tileType)) << unit.startingTileName;
        }
        for (const WarTileData& tile : tiles)
            EXPECT_TRUE(!tile.isBorderTile || tile.isInitialDeploymentTile) << tile.tileName;
    }
}

TEST_F(WarContentTest, LinesFollowNeighboursAndBlockadesAreDefended) {
    Begin("Vexla_Merrowick_1");
    const Ref<WarTileManager> map = Managers::Instance()->WarTileManager();
    for (const WarSupplyLine& line : Assets::Load<WarOperationData>("war/Merrowick.xml")->supplyLines)
        for (std::size_t i = 1; i < line.tileNames.size(); ++i)
            EXPECT_TRUE(Tile(line.tileNames[i - 1])->IsNextTo(*Tile(line.tileNames[i])))
                << line.tileNames[i - 1] << " and " << line.tileNames[i];
    for (const WarNavalBlockade& blockade : WarConfiguration::Instance()->navalBlockades) {
        EXPECT_FALSE(blockade.blockadeTriggerTilesNames.empty());
        for (const std::string& name : blockade.blockadeTriggerTilesNames)
            EXPECT_TRUE(Tile(name)->IsDefencePointTile()) << name;
    }
    for (const Ref<WarTile>& tile : map->GetEnabledTiles())
        for (const Ref<WarTile>& other : tile->AdjacentWarTiles())
            EXPECT_TRUE(other->IsBeside(*tile)) << tile->TileName() << " and " << other->TileName();
}

// West Cliffs could be left empty, and the enemy walked in from the Ford.
TEST_F(WarContentTest, WhatTouchesTheEnemyIsFrontline) {
    Begin("Vexla_Merrowick_1");
    for (const Ref<WarTile>& tile : Managers::Instance()->WarTileManager()->GetEnabledTiles()) {
        const bool isOpen = tile->IsLand() && tile->IsInitialDeploymentTile() && !tile->IsBorderTile();
        for (const Ref<WarTile>& other : tile->GetAdjacentTilesOfType(TileType::Land, 1))
            EXPECT_FALSE(isOpen && other->IsHeldBy(WarAllegiance::Enemy))
                << tile->TileName() << " and " << other->TileName();
    }
}

// The first lesson is about the neighbour: one time in seven it stayed where it was.
TEST_F(WarContentTest, InTheExerciseNeighboursAlwaysJoin) {
    for (unsigned seed = 0; seed < 20; ++seed) {
        Begin("Vexla_Exercise");
        Panels::Instance()->ConfirmationPanel()->NextConfirmationPanelOrHide(); // the lesson was read
        WarDice::Seed(seed);
        Act("Stenna Fields", "Ford");
        ASSERT_TRUE(UnitOn("Ford")->IsInBattle());
        EXPECT_TRUE(UnitOn("Mill Hill")->IsSupporterInBattle()) << "seed " << seed;
    }
}

// Texts spell it out.
TEST_F(WarContentTest, TextsKnowWhatSupplyIsWorth) {
    constexpr const char* words[] = {"no",   "one", "two",   "three", "four",
                                     "five", "six", "seven", "eight", "nine"};
    const std::string worth = words[WarConfiguration::Instance()->supplyDefenceModifier];
    const auto page = ArticyDataManager::Find<TutorialPageData>("Vexla_Staff_Lines");
    EXPECT_THAT(page->tutorialPageProperties.description, testing::HasSubstr(worth + " more defence"));
    EXPECT_THAT(Assets::Load<WarObjectiveData>("labels/war/Junction.xml")->objectiveDescription,
                testing::HasSubstr(worth + " less"));
}

// A changed rule shows here as changed lines.
TEST_F(WarContentTest, TheFirstPhaseGoesAsItWent) {
    const auto play = [this](std::vector<std::string>& log) {
        BeginFirstPhase();
        WarDice::Seed(7);
        WarPlayer player(7);
        while (!War().IsShowingEndWarFragmentButton()) {
            player.PlayToward(Tile("Junction")->IsHeldBy(WarAllegiance::Player) ? "Merrowick" : "Junction");
            EndTurn();
            std::string line = std::to_string(War().GetCurrentWarTurn()) + ":";
            for (const Ref<WarToken>& unit : Units().GetWarTokens())
                if (unit->IsPlayers())
                    line += " " + std::string(unit->GetCurrentWarTile()->TileName()) + " " +
                            std::to_string(unit->GetRemainingOrganization());
            log.push_back(line);
        }
    };
    std::vector<std::string> log;
    play(log);
    EXPECT_THAT(
        log,
        testing::ElementsAre(
            "2: Stenna 8 Stenna Fields 7 Lantern Head 6 West Cliffs 6 Merrow Bay 7 Open Sea 7",
            "3: Stenna 8 Ford 7 Lantern Head 6 West Cliffs 6 Merrow Bay 6 Open Sea 7 Marsh 4",
            "4: Stenna 8 Stenna Fields 7 Coast Road 6 West Cliffs 6 Merrow Bay 5 Open Sea 7 Mill Hill 1 "
            "Lantern Head 6 Stenna Roads 4 Outer Roads 4",
            "5: Stenna 8 Stenna Fields 7 Coast Road 3 Ford 6 Merrow Bay 4 East Narrows 6 Qoll Gate 0 "
            "Lantern Head 6 Stenna Roads 4 Lamp Water 4",
            "6: Stenna 8 Stenna Fields 7 Lantern Head 1 Ford 3 Merrow Bay 3 East Narrows 5 Airfield 0 "
            "Lower Teeth 6 Stenna Roads 4 Lamp Water 4 South Fields 5",
            "7: Stenna 8 Stenna Fields 7 Lantern Head 2 West Cliffs 0 Merrow Bay 2 East Narrows 4 "
            "Junction 0 Grey Pass 6 Stenna Roads 4 Lamp Water 4 South Fields 5",
            "8: Stenna 8 Mill Hill 7 Lantern Head 2 West Cliffs 0 Merrow Bay 1 West Narrows 4 Coast Road "
            "1 Grey Pass 6 Stenna Roads 4 Lamp Water 4 Railhead 5",
            "9: Stenna 8 Marsh 7 Lantern Head 2 West Cliffs 0 Merrow Bay 1 West Narrows 4 Coast Road 1 "
            "Grey Pass 6 Stenna Roads 4 Lamp Water 4 High Farms 5 South Fields 5"));
    EXPECT_THAT(record->Errors(), testing::IsEmpty());
}
