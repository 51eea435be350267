#include "war/ui/TemplateDeployingUnit.h"

#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/units/WarUnitTypeData.h"

static const ComponentClass<TemplateDeployingUnit> registration;

void TemplateDeployingUnit::Describe(Description<TemplateDeployingUnit>& description) {
    using Self = TemplateDeployingUnit;
    description.Inherits<WarEdgePanel>()
        .Fields<&Self::unitIcon, &Self::unitNameText, &Self::alignmentText, &Self::unitCountText>();
}

void TemplateDeployingUnit::Setup(const WarUnitTypeData& unitType) {
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + unitType.deploymentIcon));
    unitNameText->SetText(unitType.unitName);
    alignmentText->SetText(WarDeploymentPanel::GetUnitAlignmentName(unitType.unitAlignment));
    unitCountText->SetText(WarDeploymentPanel::GetUnitCountText(unitType));
    Show();
}
