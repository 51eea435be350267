#pragma once

#include "platform/scene/Component.h"

#include <vector>

class WarBattle;

// A card for each battle, with both sides' strengths.
class WarBattlePanel : public Component {
public:
    virtual void Setup(const Ref<WarBattle>& battle) = 0;
    virtual void RemoveBattle(const Ref<WarBattle>& battle) = 0;
    // Shows this card alone.
    virtual void ShowBattle(const Ref<WarBattle>& battle) = 0;
    virtual void UpdateAllBattles(const std::vector<Ref<WarBattle>>& battles) = 0;
    virtual void HideAllBattles() = 0;
};
