#pragma once

#include "support/TemporaryFolder.h"

// The operation "Merrowick" on twice the ground: 60 tiles and 40 units, ten of them ships.
//
// The shipped files are written out with each tile and unit twice, and the game reads those while this lives.
class LargeWar {
public:
    static constexpr int tileCount = 60;
    static constexpr int unitCount = 40;

    LargeWar();
    ~LargeWar();
    LargeWar(const LargeWar&) = delete;
    LargeWar& operator=(const LargeWar&) = delete;

private:
    TemporaryFolder folder;
};
