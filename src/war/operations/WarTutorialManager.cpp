#include "war/operations/WarTutorialManager.h"

#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/ConfirmationPanel.h"
#include "war/WarConfiguration.h"

static const ComponentClass<WarTutorialManager> registration;

using Prompt = ConfirmationPanel;

void WarTutorialManager::Describe(Description<WarTutorialManager>&) {}

void WarTutorialManager::OnCreated() {
    FunctionRegistry::Register(this, "TutorialUIStep", &WarTutorialManager::TutorialUIStep);
}

void WarTutorialManager::TutorialUIStep(float tutorialStepNo) {
    const std::vector<WarConfiguration::WarTutorialData>& pages = WarConfiguration::Instance()->tutorialData;
    const int index = static_cast<int>(tutorialStepNo);
    if (index < 0 || index >= static_cast<int>(pages.size())) {
        Console::Error(index < 0 ? "Tutorial UI Step No cannot be negative"
                                 : "Tutorial UI Step No out of bounds");
        return;
    }
    const WarConfiguration::WarTutorialData& page = pages[static_cast<std::size_t>(index)];
    const auto prompt = MakeShared<Prompt::ConfirmationPanelData>();
    prompt->titleData = page.title;
    prompt->subtitleData = page.text;
    prompt->panelStyle = page.isNarrow ? Prompt::PanelStyle::Narrow : Prompt::PanelStyle::Wide;
    prompt->buttonTextData_1 = page.otherButton;
    prompt->buttonTextData_2 = page.button;
    // However it is closed, the tutorial goes on.
    prompt->onDismiss = [instruction = page.panelCloseInstruction] { ArticyLuaHelper::Run(instruction); };
    prompt->buttonAction_1 = prompt->buttonAction_2 = prompt->onDismiss;
    if (const Ref<Prompt> panel = Panels::Instance()->ConfirmationPanel())
        panel->Setup(prompt);
}
