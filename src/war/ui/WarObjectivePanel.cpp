#include "war/ui/WarObjectivePanel.h"

#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "util/SContentCreator.h"
#include "war/battles/WarBattle.h"
#include "war/operations/WarObjectiveData.h"
#include "war/tiles/WarTile.h"
#include "war/ui/TemplateWarObjective.h"
#include "war/ui/WarMark.h"
#include "war/units/WarToken.h"

#include <algorithm>

static const ComponentClass<WarObjectivePanel> registration;
static const PanelClass<WarObjectivePanel> slot;

void WarObjectivePanel::Describe(Description<WarObjectivePanel>& description) {
    using Self = WarObjectivePanel;
    description.Fields<&Self::primaryObjectiveSprite, &Self::secondaryObjectiveSprite,
                       &Self::templateWarObjective, &Self::container>();
}

void WarObjectivePanel::Setup(const Ref<WarObjectiveData>& objective) {
    Add(objective->GetTile(), objective,
        {objective->objectiveName, secondaryObjectiveSprite, objective->objectiveDescription});
}

void WarObjectivePanel::Setup(const Ref<WarToken>& city) {
    Add(city->GetCurrentWarTile(), city, {"Capture " + city->Type().unitName, primaryObjectiveSprite, ""});
}

void WarObjectivePanel::Add(const Ref<WarTile>& tile, const Ref<Referable>& objective, const WarMark& mark) {
    if (!tile)
        return;
    Ref<TemplateWarObjective> marker = FindMarkerOf(tile);
    if (!marker) {
        marker = &SContentCreator::GetInstance(*templateWarObjective, *container, instantiatedWarObjectives);
        marker->Setup(tile);
        Show(tile);
    }
    marker->Add(objective, mark);
}

void WarObjectivePanel::RemoveObjective(const Ref<WarObjectiveData>& objective) {
    Remove(objective);
}

void WarObjectivePanel::RemoveObjective(const Ref<WarToken>& city) {
    Remove(city);
}

void WarObjectivePanel::Remove(const Ref<Referable>& objective) {
    for (const Ref<TemplateWarObjective>& marker : std::vector(instantiatedWarObjectives)) {
        marker->Remove(objective);
        if (!marker->HasObjectives())
            SContentCreator::RemoveOrDestroyInstance(marker, *container, instantiatedWarObjectives, true);
    }
}

void WarObjectivePanel::RemoveAll() {
    SContentCreator::RemoveAllInstances(*container, instantiatedWarObjectives, true);
}

Ref<TemplateWarObjective> WarObjectivePanel::FindMarkerOf(const Ref<WarTile>& tile) const {
    const auto marker =
        std::ranges::find(instantiatedWarObjectives, tile, [](const auto& each) { return each->GetTile(); });
    return marker == instantiatedWarObjectives.end() ? nullptr : *marker;
}

static bool IsFoughtOver(const WarTile& tile) {
    const Ref<WarBattle> battle = tile.GetCurrentBattle();
    return battle && !battle->isBattleOver && battle->defender == tile.GetCurrentToken();
}

void WarObjectivePanel::Show(const Ref<WarTile>& tile) {
    if (const Ref<TemplateWarObjective> marker = FindMarkerOf(tile))
        marker->SetVisible(!IsFoughtOver(*tile));
}

void WarObjectivePanel::Hide(const Ref<WarTile>& tile) {
    if (const Ref<TemplateWarObjective> marker = FindMarkerOf(tile))
        marker->SetVisible(false);
}
