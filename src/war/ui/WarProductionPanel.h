#pragma once

#include "platform/scene/Sequence.h"
#include "ui/framework/panels/CenterPanel.h"
#include "ui/framework/panels/RefreshStep.h"
#include "ui/hud/navigation/IToggledPanel.h"
#include "war/ui/TrainingResources.h"
#include "war/units/WarUnitTypeData.h"

#include <cstddef>
#include <optional>
#include <string>
#include <vector>

class Button;
class TemplateInTrainingUnit;
class TemplateProductionUnit;
class Text;
class WarProductionPanelData;

// Trains units between operations.
//
// What the player adds to the queue is only a wish, and known to nobody else, until the button below confirms
// it, or the turn ends. Then it is paid for, and whoever is in training joins the others in the next turn.
// Wishes wait while other panels are open; whoever closes the yard is asked to take them back.
class WarProductionPanel : public CenterPanel,
                           public INonOverlappablePanel,
                           public IRefreshablePanel,
                           public IRecordPanel,
                           public ISaveBlocker {
public:
    static void Describe(Description<WarProductionPanel>& description);

    void Setup(const Ref<WarProductionPanelData>& warProductionPanelData);
    // Refreshes what it shows.
    void Setup();

    void Show() override;
    void OnCloseButtonClick() override;
    void OnTrainButtonClick(); // wired
    void Order();              // whoever is wished for, where the nation can pay

    bool IsTrainingCapReached() const;
    const TrainingResources& GetResources() const { return resources; }
    void AddInTrainingUnit(const Ref<WarUnitTypeData>& unitType);
    void RemoveInTrainingUnit(const Ref<WarUnitTypeData>& unitType);
    int CountInTraining(const Ref<WarUnitTypeData>& unitType) const; // with the wishes

    const RecordKind& KindOfRecords() const override;
    void ShowRecord(const Ref<NarrativeRecord>&) override { Show(); }
    Ref<NarrativeRecord> ShownRecord() const override;

    RefreshStep StepOfRefresh() const override { return RefreshStep::WarProduction; }
    void Refresh() override { Setup(); }

protected:
    void OnShown() override;

private:
    void ChangeWishes(std::vector<Ref<WarUnitTypeData>> changed);
    void ShowUnits();
    std::optional<std::size_t> SelectedPlaceInQueue() const;
    void ShowQueue();
    void KeepFocus();
    Sequence Train();

    Ref<Text> titleText;
    Ref<Text> subtitleText;
    Ref<Text> inTrainingCount;
    Ref<Button> trainButton;
    Ref<SceneObject> deployedUnitsMainContainer;
    Ref<SceneObject> inTrainingUnitsContainer;
    Ref<TemplateInTrainingUnit> templateInTrainingUnit;
    Ref<SceneObject> productionUnitsContainer;
    Ref<TemplateProductionUnit> templateProductionUnit;
    Ref<SceneObject> deployedUnitsContainer;
    Ref<TemplateProductionUnit> templateDeployedUnit;
    std::vector<Ref<TemplateInTrainingUnit>> instantiatedInTrainingUnit;
    std::vector<Ref<TemplateProductionUnit>> instantiatedProductionUnits;
    std::vector<Ref<TemplateProductionUnit>> instantiatedDeployedUnits;

    std::vector<Ref<WarUnitTypeData>> availableUnits;
    std::vector<std::string> statNamesInDatabase; // of the resources
    std::vector<Ref<TemplateHUDStat>> resourceStats;

    Ref<WarProductionPanelData> currentWarProductionPanelData;
    TrainingResources resources;
    std::vector<Ref<WarUnitTypeData>> wishes; // in the order in which they were added
};
