#pragma once

#include "war/ui/MapPiece.h"
#include "war/ui/WarMark.h"

#include <vector>

class TemplateWarMark;
class WarTile;

// Icons side by side that belong to one place of the war map.
class WarMarkRow : public MapPiece {
public:
    static void Describe(Description<WarMarkRow>& description);

    // What its icons tell about.
    virtual std::vector<Ref<WarTile>> TilesConcerned() const = 0;
    // A note would open over the unit.
    virtual bool LiesOnUnit() const { return false; }

    // Opens the note of one icon, as if a finger had tapped on it.
    void Explain(std::size_t mark) const;

protected:
    // One icon for each, in the look of the player's side or the enemy's.
    void ShowMarks(const std::vector<WarMark>& shown, bool isPlayers);

private:
    Ref<TemplateWarMark> templateMark;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateWarMark>> marks;
};
