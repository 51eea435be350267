#pragma once

#include "core/GameFixture.h"
#include "war/WarFlowManager.h"
#include "war/WarTile.h"
#include "war/WarToken.h"
#include "war/WarTokenManager.h"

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

    void Begin(const std::string& fragment); // until it is ready to be played
    void BeginFirstPhase();                  // and units hold the front
    void EndTurn();                          // until the player can act again
    void EndPhase();                         // presses the button
    void StepUntil(const std::function<bool()>& condition, int frames = 4000);

    // What breaks the rules of the board, or nothing.
    static std::string Fault();
};
