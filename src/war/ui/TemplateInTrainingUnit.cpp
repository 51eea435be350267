#include "war/ui/TemplateInTrainingUnit.h"

#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "war/ui/WarProductionPanel.h"

static const ComponentClass<TemplateInTrainingUnit> registration("TemplateInTrainingUnit");

void TemplateInTrainingUnit::Describe(Description<TemplateInTrainingUnit>& description) {
    description.Field("unitIcon", &TemplateInTrainingUnit::unitIcon)
        .Field("removeFromTrainingIcon", &TemplateInTrainingUnit::removeFromTrainingIcon)
        .Field("removeFromTrainingButton", &TemplateInTrainingUnit::removeFromTrainingButton)
        .Operation("OnInTrainingUnitClicked", &TemplateInTrainingUnit::OnInTrainingUnitClicked);
}

void TemplateInTrainingUnit::Setup(const Ref<WarUnitTypeData>& unitType, bool isRecentlyAdded) {
    currentUnitTypeData = unitType;
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + unitType->deploymentIcon));
    removeFromTrainingIcon->SetActive(isRecentlyAdded);
    removeFromTrainingButton->SetInteractable(isRecentlyAdded);
}

void TemplateInTrainingUnit::OnInTrainingUnitClicked() {
    Panels::Instance()->WarProductionPanel()->RemoveInTrainingUnit(currentUnitTypeData);
}
