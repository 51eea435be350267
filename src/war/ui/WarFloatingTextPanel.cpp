#include "war/ui/WarFloatingTextPanel.h"

#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"
#include "war/ui/TemplateFloatingText.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarFloatingTextPanel> registration;
static const PanelClass<WarFloatingTextPanel> slot;

static constexpr int mostPerFrame = 2; // a whole army may recover at once

void WarFloatingTextPanel::Describe(Description<WarFloatingTextPanel>& description) {
    description
        .Fields<&WarFloatingTextPanel::templateFloatingText, &WarFloatingTextPanel::floatingTextContainer>();
}

void WarFloatingTextPanel::Setup(const Ref<WarToken>& unit, int value) {
    Tell({unit, WarNumber::WithSign(value), value, true});
}

void WarFloatingTextPanel::Setup(const Ref<WarToken>& unit, const std::string& text, StatColor color) {
    Tell({unit, text, static_cast<int>(StatColor::Default) - static_cast<int>(color), false});
}

void WarFloatingTextPanel::Tell(News news) {
    if (War().IsSetupFinished())
        waiting.push_back(std::move(news));
}

void WarFloatingTextPanel::OnLateFrame() {
    for (int i = 0; i < mostPerFrame && !waiting.empty(); ++i) {
        if (waiting.front().unit)
            Show(waiting.front());
        waiting.pop_front();
    }
}

void WarFloatingTextPanel::Show(const News& news) {
    const auto countBelow = std::ranges::count_if(
        instantiatedFloatingTexts, [&](const auto& text) { return text->HasJustBegunOver(news.unit); });
    SContentCreator::GetInstance(*templateFloatingText, *floatingTextContainer, instantiatedFloatingTexts)
        .Setup(news.unit, news.words, WarNumber::ColorOf(news.goodness), news.hasIcon,
               static_cast<int>(countBelow));
}

void WarFloatingTextPanel::RemoveFloatingText(const Ref<TemplateFloatingText>& text) {
    SContentCreator::RemoveOrDestroyInstance(text, *floatingTextContainer, instantiatedFloatingTexts);
}
