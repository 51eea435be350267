#pragma once

#include "war/ui/MapPiece.h"

#include <vector>

class TemplateWarMark;
class WarTile;
struct WarMark;

// Icons side by side that belong to one place of the war map.
class WarMarkRow : public MapPiece {
public:
    static void Describe(Description<WarMarkRow>& description);

    // What its icons tell about.
    virtual std::vector<Ref<WarTile>> TilesConcerned() const = 0;
    bool HasMarks() const { return !marks.empty(); }

protected:
    // In the look of the player's side or the enemy's.
    Ref<TemplateWarMark> AddMark(const WarMark& mark, bool isPlayers);
    void RemoveMark(const Ref<TemplateWarMark>& mark);

private:
    Ref<TemplateWarMark> templateMark;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateWarMark>> marks;
};
