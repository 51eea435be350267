#include "war/ui/WarProductionPanel.h"

#include "flow/GameFlowManager.h"
#include "narrative/records/hud/WarProductionPanelData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "saves/PersistenceManager.h"
#include "ui/framework/focus/FocusablePanelComponent.h"
#include "ui/framework/panels/CenterPanelAnimation.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/TemplateHUDStat.h"
#include "ui/story/choices/Stillness.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"
#include "war/ui/TemplateInTrainingUnit.h"
#include "war/ui/TemplateProductionUnit.h"
#include "war/ui/WarNumber.h"
#include "war/units/NationsArmy.h"

#include <algorithm>
#include <utility>

static const ComponentClass<WarProductionPanel> registration;
static const PanelClass<WarProductionPanel> slot;

namespace {

constexpr std::size_t trainingCap = 8;

int CountInField(const WarUnitTypeData& unitType) {
    return unitType.UnitDeployedCount() + unitType.UnitOnMissionCount();
}

} // namespace

void WarProductionPanel::Describe(Description<WarProductionPanel>& description) {
    using Self = WarProductionPanel;
    description.Inherits<CenterPanel>()
        .Fields<&Self::titleText, &Self::subtitleText, &Self::inTrainingCount, &Self::trainButton,
                &Self::deployedUnitsMainContainer, &Self::inTrainingUnitsContainer,
                &Self::templateInTrainingUnit, &Self::productionUnitsContainer, &Self::templateProductionUnit,
                &Self::deployedUnitsContainer, &Self::templateDeployedUnit, &Self::availableUnits,
                &Self::statNamesInDatabase, &Self::resourceStats>()
        .Operations<&Self::OnTrainButtonClick>();
}

void WarProductionPanel::Setup(const Ref<WarProductionPanelData>& warProductionPanelData) {
    currentWarProductionPanelData = warProductionPanelData;
    if (currentWarProductionPanelData)
        resources.Setup(statNamesInDatabase, resourceStats);
    Setup();
}

void WarProductionPanel::Setup() {
    NationsArmy::SetGrandTotals();
    if (!currentWarProductionPanelData)
        return;
    const WarProductionPanelProperties& record = currentWarProductionPanelData->warProductionPanelProperties;
    titleText->SetText(StringExtensions::ToVariableFormatted(record.title));
    subtitleText->SetText(StringExtensions::ToVariableFormatted(record.subtitle));
    resources.Refresh();
    ShowUnits();
    ChangeWishes(wishes);
}

// --- coming and going

const RecordKind& WarProductionPanel::KindOfRecords() const {
    return WarProductionPanelData::kind;
}

Ref<NarrativeRecord> WarProductionPanel::ShownRecord() const {
    return IsShowing() ? currentWarProductionPanelData : nullptr;
}

// An order is saved at once. A part of the story that runs, such as an operation, would begin anew after that
// save is loaded.
void WarProductionPanel::Show() {
    if (currentWarProductionPanelData && !Managers::Instance()->GameFlowManager()->IsStoryFragmentActive())
        CenterPanel::Show();
}

void WarProductionPanel::OnShown() {
    Setup();
    for (ScrollView* view : Object().GetInChildren<ScrollView>())
        view->SetVerticalPosition(1.0f);
}

void WarProductionPanel::OnCloseButtonClick() {
    if (wishes.empty()) {
        Hide();
        return;
    }
    if (!Panels::Instance()->IsPromptShowing())
        PlayerPrompt::Ask("You have unsaved changes in the Training Queue. Are you sure you want to cancel?",
                          [panel = Ref<WarProductionPanel>(this)] {
                              if (!panel)
                                  return;
                              panel->ChangeWishes({});
                              panel->Hide();
                          });
}

// --- what is wished for

bool WarProductionPanel::IsTrainingCapReached() const {
    return instantiatedInTrainingUnit.size() >= trainingCap;
}

int WarProductionPanel::CountInTraining(const Ref<WarUnitTypeData>& unitType) const {
    return unitType->UnitInTrainingCount() + static_cast<int>(std::ranges::count(wishes, unitType));
}

void WarProductionPanel::AddInTrainingUnit(const Ref<WarUnitTypeData>& unitType) {
    std::vector<Ref<WarUnitTypeData>> changed = wishes;
    changed.push_back(unitType);
    ChangeWishes(std::move(changed));
}

void WarProductionPanel::RemoveInTrainingUnit(const Ref<WarUnitTypeData>& unitType) {
    std::vector<Ref<WarUnitTypeData>> changed = wishes;
    if (const auto wish = std::ranges::find(changed, unitType); wish != changed.end())
        changed.erase(wish);
    ChangeWishes(std::move(changed));
}

// Whom the nation can't pay for any more, since the story has taken from its stock, leaves the queue.
void WarProductionPanel::ChangeWishes(std::vector<Ref<WarUnitTypeData>> changed) {
    wishes.clear();
    resources.SetAsideFor(wishes);
    for (const Ref<WarUnitTypeData>& unitType : changed)
        if (resources.Stock().IsEnoughFor(*unitType)) {
            wishes.push_back(unitType);
            resources.SetAsideFor(wishes);
        }
    ShowQueue();
}

// --- what is seen

void WarProductionPanel::ShowUnits() {
    SContentCreator::RemoveAllInstances(*productionUnitsContainer, instantiatedProductionUnits);
    SContentCreator::RemoveAllInstances(*deployedUnitsContainer, instantiatedDeployedUnits);
    for (const Ref<WarUnitTypeData>& unitType : availableUnits) {
        SContentCreator::GetInstance(*templateProductionUnit, *productionUnitsContainer,
                                     instantiatedProductionUnits)
            .Setup(unitType, false);
        if (CountInField(*unitType) > 0)
            SContentCreator::GetInstance(*templateDeployedUnit, *deployedUnitsContainer,
                                         instantiatedDeployedUnits)
                .Setup(unitType, true);
    }
    deployedUnitsMainContainer->SetActive(!instantiatedDeployedUnits.empty());
}

std::optional<std::size_t> WarProductionPanel::SelectedPlaceInQueue() const {
    for (std::size_t i = 0; i < instantiatedInTrainingUnit.size(); ++i)
        if (&instantiatedInTrainingUnit[i]->Object() == Selection::Current())
            return i;
    return std::nullopt;
}

void WarProductionPanel::ShowQueue() {
    const std::optional<std::size_t> selectedPlace = SelectedPlaceInQueue();
    SContentCreator::RemoveAllInstances(*inTrainingUnitsContainer, instantiatedInTrainingUnit);
    const auto add = [this](const Ref<WarUnitTypeData>& unitType, bool isRecentlyAdded) {
        SContentCreator::GetInstance(*templateInTrainingUnit, *inTrainingUnitsContainer,
                                     instantiatedInTrainingUnit)
            .Setup(unitType, isRecentlyAdded);
    };
    for (const Ref<WarUnitTypeData>& unitType : availableUnits)
        for (int i = 0; i < unitType->UnitInTrainingCount(); ++i)
            add(unitType, false);
    for (const Ref<WarUnitTypeData>& wish : wishes)
        add(wish, true);

    inTrainingCount->SetText(std::to_string(instantiatedInTrainingUnit.size()) + "/" +
                             std::to_string(trainingCap));
    inTrainingCount->SetColor(WarNumber::ColorOf(IsTrainingCapReached() ? -1 : 1));
    trainButton->SetInteractable(!wishes.empty());
    for (const Ref<TemplateProductionUnit>& row : instantiatedProductionUnits)
        row->Setup();
    if (selectedPlace && !wishes.empty()) { // whoever takes one out may go on with the next
        const std::size_t next = std::min(*selectedPlace, instantiatedInTrainingUnit.size() - 1);
        instantiatedInTrainingUnit[next]->Object().Get<Selectable>()->Select();
    }
    KeepFocus();
}

// Whoever trains three of a kind presses the same row. The queue may be empty now.
void WarProductionPanel::KeepFocus() {
    const SceneObject* selected = Selection::Current();
    if (selected && selected->IsActiveInTree())
        Focus()->SetNavigationModeForPanel(Focus()->IsInFocus());
    else
        Focus()->OnPanelFocus(Focus()->IsInFocus());
}

// --- the order

void WarProductionPanel::OnTrainButtonClick() {
    if (Panels::Instance()->IsPromptShowing())
        return;
    PlayerPrompt::Ask("Are you sure about your decisions?", [panel = Ref<WarProductionPanel>(this)] {
        if (panel)
            panel->Train();
    });
}

void WarProductionPanel::Order() {
    ChangeWishes(wishes);
    const std::vector<Ref<WarUnitTypeData>> ordered = std::exchange(wishes, {});
    resources.Spend();
    for (const Ref<WarUnitTypeData>& unitType : ordered)
        unitType->SetUnitInTrainingCount(unitType->UnitInTrainingCount() + 1);
    ShowQueue();
}

Sequence WarProductionPanel::Train() {
    const Stillness::Hold hold;
    PersistenceManager::Instance()->CreateCheckpoint();
    Order();
    Managers::Instance()->GameFlowManager()->EvaluateCurrentStep();
    co_await hold->SaveChoice();
    if (const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel())
        notifications->Show();
    Hide();
}
