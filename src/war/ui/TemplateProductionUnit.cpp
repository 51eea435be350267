#include "war/ui/TemplateProductionUnit.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "war/ui/WarProductionPanel.h"

#include <algorithm>

static const ComponentClass<TemplateProductionUnit> registration;

using State = TemplateProductionUnit::ProductionUnitState;

static constexpr float fadedOpacity = 0.3f; // of the sign on a row that can't be used

void TemplateProductionUnit::ProductionUnitStateText::Describe(
    Description<ProductionUnitStateText>& description) {
    description.Fields<&ProductionUnitStateText::state, &ProductionUnitStateText::reason,
                       &ProductionUnitStateText::textColor>();
}

void TemplateProductionUnit::Describe(Description<TemplateProductionUnit>& description) {
    using Self = TemplateProductionUnit;
    description
        .Fields<&Self::unitIcon, &Self::addToTrainingIcon, &Self::unitCountText, &Self::unitInTrainingText,
                &Self::unitStateText, &Self::unitTitleText, &Self::unitDescriptionText, &Self::costsText,
                &Self::productionUnitStateTexts>()
        .Operations<&Self::OnProductionUnitClicked>();
}

void TemplateProductionUnit::Setup(const Ref<WarUnitTypeData>& unitType, bool isDeployed) {
    currentUnitTypeData = unitType;
    isDeployedUnit = isDeployed;
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + unitType->deploymentIcon));
    unitTitleText->SetText(unitType->unitName);
    unitDescriptionText->SetText(StringExtensions::ToVariableFormatted(unitType->unitDescription));
    Setup();
}

void TemplateProductionUnit::Setup() {
    const Ref<WarProductionPanel> production = Panels::Instance()->WarProductionPanel();
    const WarUnitTypeData& type = *currentUnitTypeData;
    const int inTraining = isDeployedUnit ? 0 : production->CountInTraining(currentUnitTypeData);
    unitCountText->SetText(std::to_string(
        isDeployedUnit ? type.UnitDeployedCount() + type.UnitOnMissionCount() : type.UnitTotalCount()));
    unitInTrainingText->Object().SetActive(inTraining > 0);
    unitInTrainingText->SetText("(+" + std::to_string(inTraining) + ")");
    const bool hasCosts = !isDeployedUnit && type.isTrainable;
    costsText->Object().SetActive(hasCosts);
    costsText->SetText(hasCosts ? production->GetResources().CostsOf(type) : "");
    ShowState(GetProductionUnitState());
}

State TemplateProductionUnit::GetProductionUnitState() const {
    const Ref<WarProductionPanel> production = Panels::Instance()->WarProductionPanel();
    if (isDeployedUnit)
        return State::Deployed;
    if (!currentUnitTypeData->isTrainable)
        return State::SpecialUnit;
    if (production->IsTrainingCapReached())
        return State::TrainingCapReached;
    return production->GetResources().Stock().IsEnoughFor(*currentUnitTypeData) ? State::Purchasable
                                                                                : State::NotEnoughResources;
}

void TemplateProductionUnit::ShowState(State state) {
    addToTrainingIcon->Object().SetActive(state != State::SpecialUnit && state != State::Deployed);
    addToTrainingIcon->SetOpacity(state == State::Purchasable ? 1.0f : fadedOpacity);
    const auto text = std::ranges::find(productionUnitStateTexts, state, &ProductionUnitStateText::state);
    const bool hasText = text != productionUnitStateTexts.end();
    unitStateText->Object().SetActive(hasText);
    if (!hasText)
        return;
    unitStateText->SetText(text->reason);
    unitStateText->SetColor(text->textColor);
}

void TemplateProductionUnit::OnProductionUnitClicked() {
    if (GetProductionUnitState() == State::Purchasable)
        Panels::Instance()->WarProductionPanel()->AddInTrainingUnit(currentUnitTypeData);
}
