#include "ui/story/TemplateTooltipDetails.h"

#include "narrative/records/hud/TooltipData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateTooltipDetails> registration;

void TemplateTooltipDetails::Describe(Description<TemplateTooltipDetails>& description) {
    description.Fields<&TemplateTooltipDetails::tooltipTitle, &TemplateTooltipDetails::tooltipDescription>();
}

void TemplateTooltipDetails::Setup(const Ref<TooltipData>& tooltipData) {
    tooltipTitle->SetText(StringExtensions::ToVariableFormatted(tooltipData->tooltipProperties.title));
    tooltipDescription->SetText(
        StringExtensions::ToVariableFormatted(tooltipData->tooltipProperties.description));
}
