#pragma once

#include "narrative/records/flow/DecisionData.h"
#include "platform/scene/Component.h"

class DecisionPanel;
class Text;

// One answer of a decision.
class TemplateDecisionOptionButton : public Component {
public:
    static void Describe(Description<TemplateDecisionOptionButton>& description);

    void Setup(const DecisionProperties::DecisionOption& option);
    void OnClick();

private:
    Ref<DecisionPanel> decisionPanel;
    Ref<Text> decisionOptionText;
    DecisionProperties::DecisionOption currentDecisionOption;
};
