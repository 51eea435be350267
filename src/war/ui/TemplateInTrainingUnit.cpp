#include "war/ui/TemplateInTrainingUnit.h"

#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "war/ui/WarProductionPanel.h"

static const ComponentClass<TemplateInTrainingUnit> registration;

void TemplateInTrainingUnit::Describe(Description<TemplateInTrainingUnit>& description) {
    using Self = TemplateInTrainingUnit;
    description.Fields<&Self::unitIcon, &Self::removeFromTrainingIcon, &Self::removeFromTrainingButton>()
        .Operations<&Self::OnInTrainingUnitClicked>();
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
