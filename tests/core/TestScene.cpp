#include "core/TestScene.h"

#include "core/startup/Managers.h"
#include "ui/framework/Panels.h"

static const ComponentClass<TestTokenManager> tokenManagerClass("TestTokenManager");
static const ManagerClass<TokenManager> tokenManagerSlot;
static const ComponentClass<TestContinueButton> continueButtonClass("TestContinueButton");
static const PanelClass<ContinueButtonPanel> continueButtonSlot;
