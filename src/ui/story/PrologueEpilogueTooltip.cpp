#include "ui/story/PrologueEpilogueTooltip.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/TooltipData.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"
#include "util/Log.h"

static const ComponentClass<PrologueEpilogueTooltip> registration;

void PrologueEpilogueTooltip::Describe(Description<PrologueEpilogueTooltip>& description) {
    description.Fields<&PrologueEpilogueTooltip::tooltipText, &PrologueEpilogueTooltip::panelRect,
                       &PrologueEpilogueTooltip::canvasGroup>();
}

void PrologueEpilogueTooltip::Setup(const std::string& tooltipNameInDatabase, glm::vec2 position) {
    panelRect->SetAnchoredPosition(panelRect->ParentRect()->FromScreen(position));
    const Ref<TooltipData> tooltip = ArticyDataManager::Find<TooltipData>(tooltipNameInDatabase);
    if (!tooltip)
        Log::Error("Can't find tooltip in data for hyperlink: " + tooltipNameInDatabase);
    tooltipText->SetText(
        tooltip ? StringExtensions::ToVariableFormatted(tooltip->tooltipProperties.description) : "");
    Show();
}

void PrologueEpilogueTooltip::Show() {
    canvasGroup->SetOpacity(1.0f);
}

void PrologueEpilogueTooltip::Hide() {
    canvasGroup->SetOpacity(0.0f);
}
