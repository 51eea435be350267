#pragma once

#include "war/ui/WarMarkRow.h"

#include <utility>

class CanvasGroup;

// The objectives of one tile.
class TemplateWarObjective : public WarMarkRow {
public:
    static void Describe(Description<TemplateWarObjective>& description);

    void Setup(const Ref<WarTile>& tile) { currentWarTile = tile; }
    const Ref<WarTile>& GetTile() const { return currentWarTile; }
    // By what makes it one: an objective of the story, or a city. Each has one icon.
    void Add(const Ref<Referable>& objective, const WarMark& mark);
    void Remove(const Ref<Referable>& objective);
    bool HasObjectives() const { return !objectives.empty(); }
    void SetVisible(bool state);

    std::optional<glm::vec3> PlaceOnMap() const override;
    std::vector<Ref<WarTile>> TilesConcerned() const override { return {currentWarTile}; }

private:
    void Show();

    Ref<CanvasGroup> canvasGroup;
    Ref<WarTile> currentWarTile;
    std::vector<std::pair<Ref<Referable>, WarMark>> objectives;
};
