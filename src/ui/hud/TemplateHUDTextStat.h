#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>

class HUDTextStatData;
class Text;

// A statistic that is a word, from very bad to very good.
class TemplateHUDTextStat : public Component {
public:
    static void Describe(Description<TemplateHUDTextStat>& description);

    void Setup(const Ref<HUDTextStatData>& stat);
    void Setup();

    static const std::string& GetText(const HUDTextStatData& stat, int value);
    const Color& GetTextColor(int value) const;

private:
    Ref<Text> nameText;
    Ref<Text> valueText;
    Color red, yellow, black, green;

    Ref<HUDTextStatData> currentHUDTextStatData;
};
