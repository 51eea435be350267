#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/scene/Sequence.h"
#include "saves/WarSaveData.h"
#include "war/enemy/EnemyMemory.h"
#include "war/units/WarToken.h"

#include <memory>
#include <vector>

class VelmarchControls;

// Keeps the units on the war map: makes them, buries them, and knows which one the player has picked and what
// the player has called in.
class WarTokenManager : public Component {
public:
    // What the player aims with; several may be armed at once.
    struct Modes {
        bool bombing = false;
        bool airSupport = false;
        bool paratrooper = false;
        bool navalInvasion = false;
    };

    static void Describe(Description<WarTokenManager>& description);
    WarTokenManager();
    ~WarTokenManager() override;

    // The units with which an operation starts, or those with which its last phase ended.
    void Setup();
    void SetupFromSaveData(const std::vector<WarSaveData::WarTokenSaveData>& saved);

    const std::vector<Ref<WarToken>>& GetWarTokens() const { return instantiatedWarTokens; }
    std::vector<Ref<WarToken>> GetCityTokens() const;
    Ref<WarToken> FindToken(std::string_view guid) const;
    EnemyMemory& Enemy() { return enemy; }
    int CountUnits(WarAllegiance side) const; // without cities

    // None where there is no such tile, or a unit stands on it.
    Ref<WarToken> CreateWarToken(const WarTokenData& data);
    void DestroyToken(const Ref<WarToken>& unit);
    void RemoveAllTokenInstances();
    // After some have come: all turn to their opponents.
    void ShowArrival();

    // Something on the board has changed: whoever is asked next what it can do works that out anew.
    void SetAllTokenActions() { ++board; }
    unsigned Board() const { return board; }
    // Batteries fire at the ships of the other side beside them.
    void SetCoastalArtilleryEffectsForNavalTokens();

    // --- selection

    void SelectToken(const Ref<WarToken>& unit);
    void DeselectAllTokens();
    void HoverOverToken(const Ref<WarToken>& unit);
    void StopHoverOverToken(const Ref<WarToken>& unit);
    const Ref<WarToken>& GetSelectedWarToken() const { return selectedToken; }
    bool IsAnyTokenSelected() const { return static_cast<bool>(selectedToken); }
    Event<Ref<WarToken>> onTokenSelected;

    // --- what the player has called in

    void ToggleBombingMode(bool state) { SetMode(&Modes::bombing, state); }
    void ToggleAirSupportMode(bool state) { SetMode(&Modes::airSupport, state); }
    void ToggleParatrooperMode(bool state) { SetMode(&Modes::paratrooper, state); }
    void ToggleNavalInvasionMode(bool state) { SetMode(&Modes::navalInvasion, state); }
    void EndAllModes();
    bool IsInBombingMode() const { return modes.bombing; }
    bool IsInAirSupportMode() const { return modes.airSupport; }
    bool IsInParatrooperMode() const { return modes.paratrooper; }
    bool IsInNavalInvasionMode() const { return modes.navalInvasion; }
    bool IsInAnyMode() const;

    float tokenAIWaitTime = 1.0f;   // seconds after each thing that the enemy does
    float strikeWaitTime = 1.2f;    // seconds to see its bomb fall
    float landingWaitTime = 2.0f;   // and its parachutists come down
    float tokenDestroyDelay = 2.0f; // between a unit's death and its object's end

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    void Restore(const WarSaveData::WarTokenSaveData& record);
    Ref<WarToken> Place(const WarTokenData& data, void (WarToken::*setUp)(const WarTokenData& data));
    Sequence Bury(Ref<WarToken> unit);
    void SetMode(bool Modes::*mode, bool state);
    void OnEscapeMenu();

    Ref<SceneObject> warTokenContainer;
    Ref<WarToken> templateWarToken;

    std::vector<Ref<WarToken>> instantiatedWarTokens; // in the order in which they came
    Ref<WarToken> selectedToken;
    Ref<WarToken> hoveredOverToken;
    Modes modes;
    EnemyMemory enemy;
    unsigned board = 1;
    std::unique_ptr<VelmarchControls> controls;
};
