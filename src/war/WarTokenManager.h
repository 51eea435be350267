#pragma once

#include "platform/scene/Component.h"
#include "war/WarToken.h"

#include <vector>

// Keeps the units on the war map.
class WarTokenManager : public Component {
public:
    std::vector<Ref<WarToken>> instantiatedWarTokens;
};
