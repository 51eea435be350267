#pragma once

#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class WarUnitTypeData;

// What the nation trains units from, as the story counts it.
//
// What is set aside for units that aren't ordered yet counts as gone, and is spent only by Spend.
class TrainingStock {
public:
    struct Kind {
        int WarUnitTypeData::*cost;
        std::string variable;
        int setAside = 0;

        int Available() const;
    };

    // The variables of manpower, equipment, tanks, trucks, ships, submarines, bombers and fighters, in this
    // order. A kind without one costs nothing.
    void Setup(const std::vector<std::string>& variables);
    void SetAsideFor(const std::vector<Ref<WarUnitTypeData>>& units);
    void Spend();

    const std::vector<Kind>& Kinds() const { return kinds; }
    bool IsEnoughFor(const WarUnitTypeData& unitType) const;

private:
    std::vector<Kind> kinds;
};
