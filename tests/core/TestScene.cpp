#include "core/TestScene.h"

#include "core/startup/Managers.h"

static const ComponentClass<TestTokenManager> tokenManagerClass("TestTokenManager");
static const ManagerClass<TokenManager> tokenManagerSlot;
