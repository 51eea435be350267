#include "war/WarFixture.h"

#include <gmock/gmock.h>

namespace {

class WarContentTest : public WarFixture {};

} // namespace

TEST_F(WarContentTest, AWholePhaseIsPlayed) {
    BeginFirstPhase();
    EXPECT_EQ(Fault(), "");
    for (int turn = 1; turn <= 8; ++turn) {
        EndTurn();
        EXPECT_EQ(Fault(), "") << "after turn " << turn;
    }
    EndPhase();
    EXPECT_THAT(record->Errors(), testing::IsEmpty());
}
