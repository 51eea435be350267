#include "ui/story/BillPanel.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/BillData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/StoryText.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/story/choices/Signing.h"
#include "util/Log.h"

static const ComponentClass<BillPanel> registration;
static const PanelClass<BillPanel> slot;

void BillPanel::Describe(Description<BillPanel>& description) {
    using Self = BillPanel;
    description.Inherits<FragmentPanel>()
        .Fields<&Self::billTitleText, &Self::billDescriptionText, &Self::vetoButton,
                &Self::vetoButtonCanvasGroup, &Self::vetoButtonDisabledTooltip, &Self::signing>()
        .Operations<&Self::SignBill, &Self::VetoBill>();
}

void BillPanel::OnCreated() {
    FragmentPanel::OnCreated();
    FunctionRegistry::Register(this, "ForceStartBill", &BillPanel::ForceStartBill, {Means::Record("Bill")});
}

void BillPanel::Setup(const Ref<BillData>& billData, bool isWarBill) {
    Begin(MakeShared<Run>(billData), isWarBill);
}

void BillPanel::Open() {
    const BillProperties& bill = CurrentBill()->billProperties;
    billTitleText->SetText(StringExtensions::ToVariableFormatted(bill.title));
    StoryText::ShowPage(billDescriptionText, bill.description);
    const std::string& isVetoDisabled = bill.isVetoDisabledCondition;
    ShowWhetherVetoIsAllowed(isVetoDisabled.empty() || !ArticyLuaHelper::IsTrue(isVetoDisabled));
    signing->Setup(false);
    Show();
}

void BillPanel::ShowWhetherVetoIsAllowed(bool isAllowed) {
    vetoButton->SetInteractable(isAllowed);
    vetoButtonCanvasGroup->SetInteractable(isAllowed);
    vetoButtonCanvasGroup->SetOpacity(isAllowed ? 1.0f : 0.5f);
    vetoButtonDisabledTooltip->SetActive(!isAllowed);
}

Ref<BillData> BillPanel::CurrentBill() const {
    return RefCast<BillData>(CurrentRun()->fragment);
}

// --- the answer

void BillPanel::VetoBill() {
    if (!CurrentRun()->isAnswered)
        Answer(CurrentRun(), CurrentBill()->billProperties.vetoVariables);
}

void BillPanel::SignBill() {
    if (CurrentRun()->isAnswered)
        return;
    CurrentRun()->isAnswered = true;
    Sign(CurrentRun(), CurrentBill()->billProperties.signVariables);
}

Sequence BillPanel::Sign(Ref<Run> run, std::string instruction) {
    Group().SetInteractable(false);
    co_await signing->Sign();
    Answer(run, instruction);
}

void BillPanel::Answer(const Ref<Run>& run, const std::string& instruction) {
    Finish(run, [instruction] { ArticyLuaHelper::Run(instruction); });
}

void BillPanel::ForceStartBill(const std::string& nameInDatabase) {
    if (const auto bill = ArticyDataManager::Find<BillData>(nameInDatabase))
        Setup(bill);
    else
        Log::Error("Cant find bill with name: " + nameInDatabase);
}
