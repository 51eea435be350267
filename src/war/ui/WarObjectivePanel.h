#pragma once

#include "platform/scene/FieldSource.h"
#include "war/ui/WarMapPanel.h"

#include <vector>

class TemplateWarObjective;
class WarObjectiveData;
class WarTile;
class WarToken;
struct WarMark;

// Marks on the map what has to be taken: what the story asks for, and every city of the enemy's.
class WarObjectivePanel : public WarMapPanel {
public:
    static void Describe(Description<WarObjectivePanel>& description);

    void Setup(const Ref<WarObjectiveData>& objective);
    void Setup(const Ref<WarToken>& city);
    void RemoveObjective(const Ref<WarObjectiveData>& objective);
    void RemoveObjective(const Ref<WarToken>& city);
    void RemoveAll();

    // A battle's card or a city's plate takes their place. They don't come back over a tile whose unit
    // defends.
    void Show(const Ref<WarTile>& tile);
    void Hide(const Ref<WarTile>& tile);

protected:
    void OnWarFragmentEnd() override { RemoveAll(); }

private:
    void Add(const Ref<WarTile>& tile, const Ref<Referable>& objective, const WarMark& mark);
    void Remove(const Ref<Referable>& objective);
    Ref<TemplateWarObjective> FindMarkerOf(const Ref<WarTile>& tile) const;

    AssetPath primaryObjectiveSprite;   // of cities
    AssetPath secondaryObjectiveSprite; // of the story's
    Ref<TemplateWarObjective> templateWarObjective;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateWarObjective>> instantiatedWarObjectives;
};
