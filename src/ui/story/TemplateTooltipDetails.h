#pragma once

#include "platform/scene/Component.h"

class Text;
class TooltipData;

// One word and its explanation.
class TemplateTooltipDetails : public Component {
public:
    static void Describe(Description<TemplateTooltipDetails>& description);

    void Setup(const Ref<TooltipData>& tooltipData);

private:
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipDescription;
};
