#include "war/ui/WarFloatingTextPanel.h"

#include "core/startup/Managers.h"
#include "core/util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "ui/framework/Panels.h"
#include "war/WarFlowManager.h"
#include "war/WarToken.h"
#include "war/ui/TemplateFloatingText.h"
#include "war/ui/WarNumber.h"

#include <algorithm>

static const ComponentClass<WarFloatingTextPanel> registration("WarFloatingTextPanel");
static const PanelClass<WarFloatingTextPanel> slot;

void WarFloatingTextPanel::Describe(Description<WarFloatingTextPanel>& description) {
    description.Field("templateFloatingText", &WarFloatingTextPanel::templateFloatingText)
        .Field("floatingTextContainer", &WarFloatingTextPanel::floatingTextContainer);
}

void WarFloatingTextPanel::Setup(const Ref<WarToken>& unit, int value) {
    Create(unit, WarNumber::WithSign(value), value, true);
}

void WarFloatingTextPanel::Setup(const Ref<WarToken>& unit, const std::string& text, StatColor color) {
    Create(unit, text, static_cast<int>(StatColor::Default) - static_cast<int>(color), false);
}

void WarFloatingTextPanel::Create(const Ref<WarToken>& unit, const std::string& words, int goodness,
                                  bool hasIcon) {
    if (!Managers::Instance()->WarFlowManager()->IsSetupFinished())
        return;
    const auto countBelow = std::ranges::count_if(
        instantiatedFloatingTexts, [&unit](const auto& text) { return text->HasJustBegunOver(unit); });
    SContentCreator::GetInstance(*templateFloatingText, *floatingTextContainer, instantiatedFloatingTexts)
        .Setup(unit, words, WarNumber::ColorOf(goodness), hasIcon, static_cast<int>(countBelow));
}

void WarFloatingTextPanel::RemoveFloatingText(const Ref<TemplateFloatingText>& text) {
    SContentCreator::RemoveOrDestroyInstance(text, *floatingTextContainer, instantiatedFloatingTexts, true);
}
