#pragma once

#include "platform/scene/Component.h"

// Keeps the battles of an operation.
class WarBattleManager : public Component {
public:
    enum class WarBattleType { Land = 0, Siege = 1, Naval = 2 };
};
