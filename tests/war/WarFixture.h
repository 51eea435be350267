#pragma once

#include "startup/GameFixture.h"
#include "support/WarGame.h"
#include "war/operations/WarFlowManager.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"
#include "war/units/WarTokenManager.h"

#include <string>

// The war without a screen: the operation "Merrowick" as it is shipped, in a scene that has nothing else.
// Waits cost no time.
class WarFixture : public GameFixture {
protected:
    void SetUp() override;

    static WarFlowManager& War() { return *Managers::Instance()->WarFlowManager(); }
    static WarTokenManager& Units() { return *Managers::Instance()->WarTokenManager(); }
    static Ref<WarTile> Tile(const std::string& name);
    static Ref<WarToken> UnitOn(const std::string& tileName) { return Tile(tileName)->GetCurrentToken(); }

    // Takes all units of a side away, but for the cities.
    static void Clear();
    static Ref<WarToken> Place(const std::string& type, const std::string& tileName);
    static void Act(const std::string& from, const std::string& to); // the player's commits
    static void SetUnits(const std::string& type, int free);

    void Begin(const std::string& fragment) { game.Begin(fragment); }
    void BeginFirstPhase(); // and units hold the front
    void EndTurn() { game.EndTurn(); }
    void EndPhase();
    void StepUntil(const std::function<bool()>& condition) { game.StepUntil(condition); }

    // What breaks the rules of the board, or nothing.
    static std::string Fault();

private:
    WarGame game{[this] { Step(1, 2.0); }}; // a wait of any length is one frame
};
