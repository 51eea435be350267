#include "war/ui/WarInfoTextPanel.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"

static const ComponentClass<WarInfoTextPanel> registration;
static const PanelClass<WarInfoTextPanel> slot;

void WarInfoTextPanel::Describe(Description<WarInfoTextPanel>& description) {
    description.Inherits<WarEdgePanel>().Fields<&WarInfoTextPanel::infoText>();
}

void WarInfoTextPanel::Setup(const std::string& text) {
    infoText->SetText(text);
    Show();
}
