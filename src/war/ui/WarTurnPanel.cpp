#include "war/ui/WarTurnPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "war/WarConfiguration.h"
#include "war/operations/WarOperationManager.h"
#include "war/ui/WarPips.h"

static const ComponentClass<WarTurnPanel> registration;
static const PanelClass<WarTurnPanel> slot;

void WarTurnPanel::Describe(Description<WarTurnPanel>& description) {
    description.Inherits<WarEdgePanel>().Fields<&WarTurnPanel::titleText, &WarTurnPanel::turnFills>();
}

void WarTurnPanel::Setup(const std::string& title, int turn) {
    titleText->SetText(WarOperationManager::IsTutorial() ? "Tutorial" : title);
    turnFills->Show(WarConfiguration::Instance()->phaseWarTurnLimit, turn);
    Show();
}
