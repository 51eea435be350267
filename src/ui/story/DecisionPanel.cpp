#include "ui/story/DecisionPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/TemplateDecisionOptionButton.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

static const ComponentClass<DecisionPanel> registration;
static const PanelClass<DecisionPanel> slot;

void DecisionPanel::Describe(Description<DecisionPanel>& description) {
    using Self = DecisionPanel;
    description.Inherits<FragmentPanel>()
        .Fields<&Self::decisionTitleText, &Self::decisionDescriptionText, &Self::contentHolder,
                &Self::templateDecisionOptionButton>();
}

void DecisionPanel::OnCreated() {
    FragmentPanel::OnCreated();
    FunctionRegistry::Register(this, "ForceStartDecision", &DecisionPanel::ForceStartDecision,
                               {Means::Record("Decision")});
}

void DecisionPanel::Setup(const Ref<DecisionData>& decisionData, bool isWarDecision) {
    Begin(MakeShared<Run>(decisionData), isWarDecision);
}

void DecisionPanel::Open() {
    const DecisionProperties& decision = RefCast<DecisionData>(CurrentRun()->fragment)->decisionProperties;
    decisionTitleText->SetText(StringExtensions::ToVariableFormatted(decision.title));
    StoryText::ShowPage(decisionDescriptionText, decision.description);
    SetupOptions(decision.options);
    Show();
}

void DecisionPanel::SetupOptions(const std::vector<DecisionProperties::DecisionOption>& options) {
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedDecisionOptionButtons);
    for (const DecisionProperties::DecisionOption& option : options) {
        if (!ArticyLuaHelper::IsTrue(option.condition))
            continue;
        TemplateDecisionOptionButton& button = SContentCreator::GetInstance(
            *templateDecisionOptionButton, *contentHolder, instantiatedDecisionOptionButtons);
        button.Setup(option);
    }
}

void DecisionPanel::OnFinish(const DecisionProperties::DecisionOption& option) {
    Finish(CurrentRun(), [instruction = option.instruction] { ArticyLuaHelper::Run(instruction); });
}

void DecisionPanel::ForceStartDecision(const std::string& nameInDatabase) {
    if (const auto decision = ArticyDataManager::Find<DecisionData>(nameInDatabase))
        Setup(decision);
    else
        Log::Error("Cant find decision with name: " + nameInDatabase);
}
