#pragma once

#include "narrative/records/flow/DecisionData.h"
#include "ui/story/FragmentPanel.h"

#include <string>
#include <vector>

class TemplateDecisionOptionButton;
class Text;

// The panel on which the player decides: a situation, and a row for every answer that is open.
//
// What an answer changes stands in its instruction, which runs once the panel has left the screen.
class DecisionPanel : public FragmentPanel {
public:
    static void Describe(Description<DecisionPanel>& description);

    void Setup(const Ref<DecisionData>& decisionData, bool isWarDecision = false);
    void OnFinish(const DecisionProperties::DecisionOption& option);

    // A script function.
    void ForceStartDecision(const std::string& nameInDatabase);

protected:
    void OnCreated() override;
    void Open() override;
    const char* MinimizedText() const override { return "Return to Decision"; }

private:
    void SetupOptions(const std::vector<DecisionProperties::DecisionOption>& options);

    Ref<Text> decisionTitleText;
    Ref<Text> decisionDescriptionText;
    Ref<SceneObject> contentHolder;
    Ref<TemplateDecisionOptionButton> templateDecisionOptionButton;
    std::vector<Ref<TemplateDecisionOptionButton>> instantiatedDecisionOptionButtons;
};
