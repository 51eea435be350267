#include "ui/story/PrologueEpilogueTooltipDetails.h"

#include "narrative/records/hud/TooltipData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "ui/framework/panels/Visibility.h"
#include "ui/story/TemplateTooltipDetails.h"
#include "util/SContentCreator.h"

static const ComponentClass<PrologueEpilogueTooltipDetails> registration;

void PrologueEpilogueTooltipDetails::Describe(Description<PrologueEpilogueTooltipDetails>& description) {
    using Self = PrologueEpilogueTooltipDetails;
    description.Fields<&Self::mainContainer, &Self::noTooltipTextContainer, &Self::templateTooltipDetails,
                       &Self::tooltipDetailsContainer, &Self::canvasGroup>();
}

void PrologueEpilogueTooltipDetails::OnCreated() {
    buttons.Hear(buttons.UI().Unminimize(), this, &PrologueEpilogueTooltipDetails::Toggle);
}

void PrologueEpilogueTooltipDetails::OnFirstFrame() {
    const Ref<GameManager> game = GameManager::Instance();
    game->RegisterToOnInputTypeChanged(this, &PrologueEpilogueTooltipDetails::OnInputTypeChanged);
    OnInputTypeChanged(GameManager::GetCurrentInputType());
}

void PrologueEpilogueTooltipDetails::OnInputTypeChanged(GameManager::InputType inputType) {
    canvasGroup->SetOpacity(inputType == GameManager::InputType::Gamepad ? 1.0f : 0.0f);
}

void PrologueEpilogueTooltipDetails::Toggle() {
    if (!IsOpen(Object()))
        return;
    isShowing = !isShowing;
    mainContainer->SetActive(isShowing);
}

void PrologueEpilogueTooltipDetails::Setup(const std::vector<Ref<TooltipData>>& tooltipData) {
    SContentCreator::RemoveAllInstances(*tooltipDetailsContainer, instantiatedTooltipDetails, true);
    noTooltipTextContainer->SetActive(tooltipData.empty());
    for (const Ref<TooltipData>& tooltip : tooltipData) {
        TemplateTooltipDetails& details = SContentCreator::GetInstance(
            *templateTooltipDetails, *tooltipDetailsContainer, instantiatedTooltipDetails);
        details.Setup(tooltip);
    }
}
