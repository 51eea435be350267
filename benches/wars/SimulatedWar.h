#pragma once

#include "support/TemporaryFolder.h"
#include "support/WarGame.h"

#include <functional>
#include <string>
#include <vector>

class ManualClock;
class OperationData;
class WarPlayer;

// The game without a screen, on a clock of its own, in which operations are fought from their first phase to
// their last.
class SimulatedWar {
public:
    using Turn = std::function<void(WarPlayer& player)>;

    struct Result {
        bool isTaken = false;    // the enemy's town, at the end
        bool wasTaken = false;   // also if it was lost again
        bool isHomeLost = false; // the player's town
        int turn = 0;            // in which it was taken first, over all phases
        int enemyTurns = 0;
        double enemySeconds = 0.0; // that the player had to watch
    };

    // Files in the folder stand before those of the game; none without one.
    SimulatedWar(const std::string& assets, const std::string& operation);

    const std::string& Town() const { return town; } // the tile on which the enemy's stands
    // What the player watches is only measured in small steps, which take longer.
    Result Fight(unsigned seed, const Turn& turn, bool isTimed);

private:
    void Step(double seconds);
    void WaitFor(const std::function<bool()>& condition);
    void FindTowns();

    TemporaryFolder folder;
    ManualClock* clock;
    double secondsPerFrame = 2.0;
    WarGame game{[this] { Step(secondsPerFrame); }};
    std::vector<std::string> phases;
    std::string town;
    std::string home;
};
