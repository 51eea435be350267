#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class TemplateHUDStat;
class WarUnitTypeData;

// What the nation trains units from. The story counts it; each kind is a statistic that the panel shows.
//
// What is set aside for units that aren't ordered yet is shown as gone, and spent only by Spend.
class TrainingResources {
public:
    // Where the story has no statistic for a kind, nothing costs that.
    void Setup(const std::vector<std::string>& variables, const std::vector<Ref<TemplateHUDStat>>& stats);
    void Refresh(); // from the story
    void SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units);
    void Spend();

    // The story has taken some of what was set aside.
    bool IsOverdrawn() const;
    bool IsEnoughFor(const WarUnitTypeData& unitType) const;
    // With their icons; what is missing is marked.
    std::string CostsOf(const WarUnitTypeData& unitType) const;

private:
    struct Resource {
        int WarUnitTypeData::*cost;
        std::string variable;
        std::string icon;
        Ref<TemplateHUDStat> stat;
        int setAside = 0;

        int Available() const;
    };

    std::vector<Resource> resources;
};
