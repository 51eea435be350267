#include "ui/story/DecisionPanel.h"

#include "core/util/Log.h"
#include "core/util/SContentCreator.h"
#include "core/util/StringExtensions.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/FindRecord.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "ui/framework/Panels.h"
#include "ui/story/TemplateDecisionOptionButton.h"

static const ComponentClass<DecisionPanel> registration("DecisionPanel");
static const PanelClass<DecisionPanel> slot;

void DecisionPanel::Describe(Description<DecisionPanel>& description) {
    description.Inherits<FragmentPanel>()
        .Field("decisionTitleText", &DecisionPanel::decisionTitleText)
        .Field("decisionDescriptionText", &DecisionPanel::decisionDescriptionText)
        .Field("contentHolder", &DecisionPanel::contentHolder)
        .Field("templateDecisionOptionButton", &DecisionPanel::templateDecisionOptionButton);
}

void DecisionPanel::OnCreated() {
    FragmentPanel::OnCreated();
    FunctionRegistry::Register(this, "ForceStartDecision", &DecisionPanel::ForceStartDecision);
}

void DecisionPanel::Setup(const Ref<DecisionData>& decisionData, bool isWarDecision) {
    Begin(decisionData, isWarDecision);
    const DecisionProperties& decision = decisionData->decisionProperties;
    decisionTitleText->SetText(StringExtensions::ToVariableFormatted(decision.title));
    decisionDescriptionText->SetText(
        StringExtensions::ToHyperlinkFormatted(StringExtensions::ToVariableFormatted(decision.description)));
    SetupOptions(decisionData);
    Show();
}

void DecisionPanel::SetupOptions(const Ref<DecisionData>& decisionData) {
    SContentCreator::RemoveAllInstances(*contentHolder, instantiatedDecisionOptionButtons);
    for (const DecisionProperties::DecisionOption& option : decisionData->decisionProperties.options) {
        if (!ArticyLuaHelper::IsTrue(option.condition))
            continue;
        TemplateDecisionOptionButton& button = SContentCreator::GetInstance(
            *templateDecisionOptionButton, *contentHolder, instantiatedDecisionOptionButtons);
        button.Setup(option);
    }
}

void DecisionPanel::OnFinish(const DecisionProperties::DecisionOption& option) {
    Finish(CurrentRun(), option.instruction);
}

void DecisionPanel::ForceStartDecision(const std::string& nameInDatabase) {
    if (const auto decision = FindRecord(ArticyDataManager::DecisionsData(), nameInDatabase))
        Setup(decision);
    else
        Log::Error("Cant find decision with name: " + nameInDatabase);
}
