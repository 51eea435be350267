#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueState.h"
#include "startup/GameFixture.h"

namespace {

class TokenFactsTest : public GameFixture {
protected:
    using Relations = CountryTokenProperties::RelationsType;

    void SetUp() override { StartInKastmoor(); }
    static CityTokenData& Capital() { return *ArticyDataManager::Find<CityTokenData>("Capital"); }
    static CountryTokenData& Neighbour() { return *ArticyDataManager::Find<CountryTokenData>("Neighbour"); }
    static void EndFragmentAfter(const std::string& instruction) {
        ArticyLuaHelper::Run(instruction);
        Flow().OnNextStoryFragmentEnd();
    }
};

} // namespace

TEST_F(TokenFactsTest, WhatThePlayerWouldSeeWaitsForTheEndOfTheFragment) {
    ArticyLuaHelper::Run(
        "UpdateCityGdp(\"Capital\", \"13,5\"); UpdateCityTitle(\"Capital\", \"New Capital\")");
    EXPECT_EQ(Capital().GDP(), 12.0);
    EXPECT_EQ(Capital().Title(), "New Capital");
    Flow().OnNextStoryFragmentEnd();
    EXPECT_EQ(Capital().GDP(), 13.5);
    EndFragmentAfter("UpdateCountryPopulation(\"Neighbour\", 12.9)");
    EXPECT_EQ(Neighbour().Population(), 12.0);
}

// The way back once equalled what was stored, and was dropped: the country ended up hostile.
TEST_F(TokenFactsTest, ThereAndBackWithinAFragmentIsBack) {
    EndFragmentAfter("UpdateCountryRelationship(\"Neighbour\", \"Hostile\"); "
                     "UpdateCountryRelationship(\"Neighbour\", \"Neutral\")");
    EXPECT_EQ(Neighbour().Relations(), Relations::Neutral);
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}

TEST_F(TokenFactsTest, WhatCantBeReadChangesNothing) {
    EndFragmentAfter(
        "UpdateCountryRelationship(\"Neighbour\", \"hostile\"); UpdateCityGdp(\"Capital\", \"much\"); "
        "UpdateCityGdp(\"Neighbour\", \"1\")");
    EXPECT_EQ(Neighbour().Relations(), Relations::Neutral);
    EXPECT_EQ(Capital().GDP(), 12.0);
    EXPECT_EQ(record->Errors().size(), 3u);
    Neighbour().SetIsTokenEnabled(false);
    EndFragmentAfter("UpdateCountryRelationship(\"Neighbour\", \"Hostile\")");
    EXPECT_EQ(Neighbour().Relations(), Relations::Neutral);
    EXPECT_EQ(record->Errors().size(), 3u);
}

// Whoever quit before the next part of the story had ended lost it.
TEST_F(TokenFactsTest, WhatTheStartOfATurnChangesIsInItsSave) {
    DialogueState::WriteVariable("Game.Gold", 20);
    while (!EndTurnButton().IsShowing()) {
        PlayFragment(Flow().GetEnabledNotDoneStoryFragments().front());
        Wait(1.0);
    }
    EndTurnButton().OnContinueButtonClick();
    Wait(2.0);
    ASSERT_EQ(Flow().CurrentTurnNo(), 2);
    Enter("Kastmoor");
    EXPECT_EQ(Capital().GDP(), 13.0);
}
