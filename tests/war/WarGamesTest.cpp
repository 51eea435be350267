#include "support/WarPlayer.h"
#include "war/WarFixture.h"

#include "war/WarConfiguration.h"

#include <gmock/gmock.h>

#include <map>

namespace {

class WarGamesTest : public WarFixture {
protected:
    // Free, deployed and dead units of each type: what they were at first, they stay.
    static std::map<std::string, int> Stock() {
        std::map<std::string, int> stock;
        for (const Ref<WarUnitTypeData>& type : WarConfiguration::Instance()->allWarUnitTypeDatas)
            if (!type->unitTotalCountVariableName.empty())
                stock[type->AssetName()] =
                    type->UnitTotalCount() + type->UnitDeployedCount() + type->UnitDeadCount();
        return stock;
    }

    // Both phases to the end; whether the port was taken.
    bool Play(unsigned seed, const std::function<void(WarPlayer& player)>& turn) {
        WarGame::Forget(seed);
        WarPlayer player(seed);
        const std::map<std::string, int> stock = Stock();
        for (const int phase : {1, 2}) {
            if (phase == 1)
                BeginFirstPhase();
            else
                Begin("Vexla_Merrowick_2");
            while (!War().IsShowingEndWarFragmentButton() && !HasFatalFailure()) {
                turn(player);
                EndTurn();
                EXPECT_EQ(Fault(), "")
                    << "seed " << seed << ", phase " << phase << ", turn " << War().GetCurrentWarTurn();
                EXPECT_EQ(Stock(), stock) << "seed " << seed;
            }
            if (phase == 2)
                isTaken = Tile("Merrowick")->IsHeldBy(WarAllegiance::Player);
            EndPhase();
        }
        return isTaken;
    }

    int CountWins(int games, const std::function<void(WarPlayer& player)>& turn) {
        int wins = 0;
        for (int game = 0; game < games && !HasFailure(); ++game)
            wins += Play(1000 + static_cast<unsigned>(game), turn);
        return wins;
    }

    bool isTaken = false;
};

} // namespace

TEST_F(WarGamesTest, AHundredRandomGamesKeepTheBoardInOrder) {
    EXPECT_EQ(CountWins(100, [](WarPlayer& player) { player.PlayAtRandom(); }), 0);
    EXPECT_THAT(record->Errors(), testing::IsEmpty());
}

TEST_F(WarGamesTest, ThePortFallsMoreOftenByTheJunction) {
    const int games = 20;
    const int straight = CountWins(games, [](WarPlayer& player) { player.PlayToward("Merrowick"); });
    const int byJunction = CountWins(games, [](WarPlayer& player) {
        player.PlayToward(Tile("Junction")->IsHeldBy(WarAllegiance::Player) ? "Merrowick" : "Junction");
    });
    const int idle = CountWins(games, [](WarPlayer&) {});
    std::cout << "port taken straight " << straight << ", by the Junction " << byJunction << ", idle " << idle
              << " of " << games << "\n";
    EXPECT_GT(byJunction, straight);
    EXPECT_EQ(idle, 0);
}
