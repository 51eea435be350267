#include "war/ui/TemplateDeploymentUnit.h"

#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "war/ui/TemplateWarTokenUnitStats.h"
#include "war/ui/WarDeploymentPanel.h"
#include "war/units/WarUnitTypeData.h"

static const ComponentClass<TemplateDeploymentUnit> registration;

static constexpr float usedUpOpacity = 0.5f;

void TemplateDeploymentUnit::Describe(Description<TemplateDeploymentUnit>& description) {
    using Self = TemplateDeploymentUnit;
    description
        .Fields<&Self::toggle, &Self::unitIcon, &Self::unitNameText, &Self::alignmentText,
                &Self::unitCountText, &Self::unitTypeDescriptionText, &Self::warTokenUnitStats,
                &Self::content, &Self::unitToggledColor>()
        .Operations<&Self::OnValueChanged>();
}

void TemplateDeploymentUnit::OnCreated() {
    for (Graphic* graphic : content->GetInChildren<Graphic>())
        inked.push_back({graphic, graphic->GetColor()});
}

void TemplateDeploymentUnit::Setup(const Ref<WarUnitTypeData>& unitType, bool isSelected) {
    currentWarUnitTypeData = unitType;
    const int count = unitType->UnitTotalCount();
    unitIcon->SetPicturePath(StoryPicture::PathOf("Icons/" + unitType->deploymentIcon));
    unitNameText->SetText(unitType->unitName);
    alignmentText->SetText(WarDeploymentPanel::GetUnitAlignmentName(unitType->unitAlignment));
    unitCountText->SetText(WarDeploymentPanel::GetUnitCountText(*unitType));
    unitTypeDescriptionText->SetText(StringExtensions::ToVariableFormatted(unitType->unitDescription));
    warTokenUnitStats->Setup(*unitType);
    toggle->SetInteractable(count > 0);
    Object().Get<CanvasGroup>()->SetOpacity(count > 0 ? 1.0f : usedUpOpacity);
    toggle->SetValueSilently(isSelected);
    Recolor(isSelected);
}

void TemplateDeploymentUnit::Recolor(bool isOn) {
    for (const Inked& part : inked)
        part.graphic->SetColor(isOn ? unitToggledColor : part.color);
}

void TemplateDeploymentUnit::OnValueChanged(bool isOn) {
    Recolor(isOn);
    const Ref<WarDeploymentPanel> deployment = Panels::Instance()->WarDeploymentPanel();
    if (isOn)
        deployment->OnDeploymentUnitSelected(currentWarUnitTypeData);
    else
        deployment->CancelUnitDeployment();
}
