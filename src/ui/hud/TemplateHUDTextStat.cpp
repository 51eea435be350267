#include "ui/hud/TemplateHUDTextStat.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/hud/HUDTextStatData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/texts/StringExtensions.h"

static const ComponentClass<TemplateHUDTextStat> registration;

void TemplateHUDTextStat::Describe(Description<TemplateHUDTextStat>& description) {
    using Self = TemplateHUDTextStat;
    description
        .Fields<&Self::nameText, &Self::valueText, &Self::red, &Self::yellow, &Self::black, &Self::green>();
}

void TemplateHUDTextStat::Setup(const Ref<HUDTextStatData>& stat) {
    currentHUDTextStatData = stat;
    Setup();
}

void TemplateHUDTextStat::Setup() {
    if (!currentHUDTextStatData)
        return;
    const HUDTextStatProperties& properties = currentHUDTextStatData->hudTextStatProperties;
    // The story may work the rating out anew before it is read.
    ArticyDataManager::EvaluateConditionalInstruction(properties.calculationConditionalInstruction);
    if (nameText)
        nameText->SetText(StringExtensions::ToVariableFormatted(properties.title));
    const int value = DialogueState::ReadVariable(properties.statIntVariable).AsInt();
    valueText->SetText(StringExtensions::ToVariableFormatted(GetText(*currentHUDTextStatData, value)));
    valueText->SetColor(GetTextColor(value));
}

const std::string& TemplateHUDTextStat::GetText(const HUDTextStatData& stat, int value) {
    const HUDTextStatProperties& properties = stat.hudTextStatProperties;
    if (value > 0)
        return value > 1 ? properties.veryGoodText : properties.goodText;
    if (value < 0)
        return value < -1 ? properties.veryBadText : properties.badText;
    return properties.neutralText;
}

const Color& TemplateHUDTextStat::GetTextColor(int value) const {
    if (value > 0)
        return green;
    if (value < 0)
        return value < -1 ? red : yellow;
    return black;
}
