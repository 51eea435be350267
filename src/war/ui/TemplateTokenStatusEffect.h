#pragma once

#include "saves/WarKinds.h"
#include "war/ui/WarMarkRow.h"

#include <utility>

class WarToken;

// The icons of one unit, in the order in which its effects came.
class TemplateTokenStatusEffect : public WarMarkRow {
public:
    static void Describe(Description<TemplateTokenStatusEffect>& description);

    void Setup(const Ref<WarToken>& unit) { currentWarToken = unit; }
    const Ref<WarToken>& GetWarToken() const { return currentWarToken; }
    void Show(const std::vector<WarMark>& effects);

    std::optional<glm::vec3> PlaceOnMap() const override;
    std::vector<Ref<WarTile>> TilesConcerned() const override;
    bool LiesOnUnit() const override { return true; }

private:
    Ref<WarToken> currentWarToken;
};
