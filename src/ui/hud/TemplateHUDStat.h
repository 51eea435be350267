#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>

class Button;
class HUDPeriodicStatModifierData;
class HUDStatData;
class Image;
class Text;

// A statistic that is a number: its value, what changes it each turn, and a toast when it has changed.
class TemplateHUDStat : public Component {
public:
    static void Describe(Description<TemplateHUDStat>& description);

    // Binding raises no toast, whatever the value.
    void Setup(const Ref<HUDStatData>& stat);
    void Setup();
    // Shows another value, for example what would be left after a purchase.
    void SetupStatText(int value);

    // The variable's value within the bounds of the statistic.
    int GetClampedValue() const;
    std::string GetStatTextString(const HUDStatData& stat, int value) const;
    std::string GetStatTooltipText() const;
    std::string GetTooltipModifierTextString(const HUDStatData& stat) const;
    std::string GetModifierText(const HUDPeriodicStatModifierData& modifier) const;
    const Color& GetStatColor(int value, bool isTooltipColor) const;
    int GetCurrentValue() const { return currentValue; }
    Ref<Button> GetButton() const { return button; }

private:
    void ShowTooltips();
    void Announce(int value);

    Ref<Text> titleText;
    Ref<Text> valueText;
    Ref<Image> icon;
    Ref<Text> tooltipText;
    Ref<Text> modifierTooltipText;
    Ref<Button> button;
    bool hideModifier = false;
    Color positiveColor, negativeColor, zeroColor;
    Color tooltipPositiveColor, tooltipNegativeColor, tooltipZeroColor;

    Ref<HUDStatData> currentHUDStatData;
    int currentValue = 0;
};
