#include "ui/hud/TemplateHUDStat.h"

#include "narrative/records/hud/HUDPeriodicStatModifierData.h"
#include "narrative/records/hud/HUDStatData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/StatModifiers.h"

#include <algorithm>

static const ComponentClass<TemplateHUDStat> registration;

namespace {

std::string Colored(const Color& color, const std::string& text) {
    return "<color=#" + color.ToHex() + ">" + text + "</color>";
}

std::string WithSign(int amount) {
    return (amount > 0 ? "(+" : "(") + std::to_string(amount) + ")";
}

struct Change {
    int amount;
    Ref<HUDPeriodicStatModifierData> modifier;
};

} // namespace

void TemplateHUDStat::Describe(Description<TemplateHUDStat>& description) {
    using Self = TemplateHUDStat;
    description.Fields<&Self::titleText, &Self::valueText, &Self::icon, &Self::tooltipText,
                       &Self::modifierTooltipText, &Self::button, &Self::hideModifier, &Self::positiveColor,
                       &Self::negativeColor, &Self::zeroColor, &Self::tooltipPositiveColor,
                       &Self::tooltipNegativeColor, &Self::tooltipZeroColor>();
}

void TemplateHUDStat::Setup(const Ref<HUDStatData>& stat) {
    currentHUDStatData = stat;
    if (!stat)
        return;
    currentValue = GetClampedValue();
    Setup();
}

void TemplateHUDStat::Setup() {
    if (!currentHUDStatData)
        return;
    const HUDStatProperties& properties = currentHUDStatData->hudStatProperties;
    if (titleText)
        titleText->SetText(StringExtensions::ToVariableFormatted(properties.title));
    StoryPicture::Show(icon, StoryPicture::PathOf(properties.imagePath));

    const int value = GetClampedValue();
    DialogueState::WriteVariable(properties.statVariable, value);
    if (value != currentValue)
        Announce(value);
    currentValue = value;
    SetupStatText(value);
    ShowTooltips();
}

void TemplateHUDStat::SetupStatText(int value) {
    valueText->SetText(StringExtensions::ToVariableFormatted(GetStatTextString(*currentHUDStatData, value)));
}

void TemplateHUDStat::ShowTooltips() {
    if (tooltipText)
        tooltipText->SetText(StringExtensions::ToVariableFormatted(GetStatTooltipText()));
    if (!modifierTooltipText)
        return;
    const std::string text = GetTooltipModifierTextString(*currentHUDStatData);
    modifierTooltipText->Object().SetActive(!text.empty());
    modifierTooltipText->SetText(StringExtensions::ToVariableFormatted(text));
}

// One note says what all changes come to since the last one that was read.
void TemplateHUDStat::Announce(int value) {
    constexpr const char* increase = "Stat Increased";
    constexpr const char* decrease = "Stat Decreased";
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!notifications)
        return;
    const std::string& title = currentHUDStatData->hudStatProperties.title;
    int before = currentValue;
    for (const char* heading : {increase, decrease})
        if (const auto earlier = notifications->WithdrawNotification(heading, title))
            before = earlier->changedFrom.value_or(before);
    if (value != before)
        notifications->AddNotificationToQueue({.title = value > before ? increase : decrease,
                                               .subtitle = title,
                                               .icon = icon->PicturePath(),
                                               .onClickAction = {},
                                               .changedFrom = before});
}

int TemplateHUDStat::GetClampedValue() const {
    return StatModifiers::ClampedValueOf(*currentHUDStatData);
}

const Color& TemplateHUDStat::GetStatColor(int value, bool isTooltipColor) const {
    if (value > 0)
        return isTooltipColor ? tooltipPositiveColor : positiveColor;
    if (value < 0)
        return isTooltipColor ? tooltipNegativeColor : negativeColor;
    return isTooltipColor ? tooltipZeroColor : zeroColor;
}

std::string TemplateHUDStat::GetStatTextString(const HUDStatData& stat, int value) const {
    std::string text = std::to_string(value);
    if (stat.hudStatProperties.isStatValueColored)
        text = Colored(GetStatColor(value, false), text);
    if (stat.hudStatProperties.modifiers.empty() || hideModifier)
        return text;
    const int total = StatModifiers::TotalOf(stat);
    return text + " " + Colored(GetStatColor(total, false), WithSign(total));
}

std::string TemplateHUDStat::GetStatTooltipText() const {
    const HUDStatProperties& properties = currentHUDStatData->hudStatProperties;
    std::string bounds;
    if (properties.hasMinValue)
        bounds = "min: " + std::to_string(properties.minValue);
    if (properties.hasMaxValue)
        bounds += (bounds.empty() ? "max: " : ", max: ") + std::to_string(properties.maxValue);
    return bounds.empty() ? properties.title
                          : properties.title + " <alpha=#B8><size=16>(" + bounds + ")</size>";
}

std::string TemplateHUDStat::GetTooltipModifierTextString(const HUDStatData& stat) const {
    std::vector<Change> gains;
    std::vector<Change> losses;
    const auto active = StatModifiers::GetActive(stat);
    if (active.empty())
        return "";
    for (const Ref<HUDPeriodicStatModifierData>& modifier : active)
        if (const int amount = StatModifiers::AmountOf(*modifier); amount != 0)
            (amount > 0 ? gains : losses).push_back({amount, modifier});

    std::string text = "Per Turn:";
    for (std::vector<Change>* changes : {&gains, &losses}) {
        if (changes->empty())
            continue;
        std::stable_sort(changes->begin(), changes->end(), [](const Change& a, const Change& b) {
            return std::abs(a.amount) > std::abs(b.amount);
        });
        int total = 0;
        for (const Change& change : *changes)
            total += change.amount;
        text += "\n" + Colored(GetStatColor(total, true), WithSign(total)) + " <u>Total:</u><indent=5%>";
        for (const Change& change : *changes)
            text += GetModifierText(*change.modifier);
        text += "</indent>";
    }
    return text;
}

std::string TemplateHUDStat::GetModifierText(const HUDPeriodicStatModifierData& modifier) const {
    const int amount = StatModifiers::AmountOf(modifier);
    const std::string value = "\n" + Colored(GetStatColor(amount, true), WithSign(amount));
    // The description says where the amount stands.
    std::string text = modifier.hudPeriodicStatModifierProperties.description;
    ReplaceAll(text, "{0}", value);
    return text;
}
