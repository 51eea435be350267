#pragma once

#include "util/SContentCreator.h"
#include "war/units/WarToken.h"

#include <algorithm>
#include <vector>

// One plate for each unit of a list. Those of units that stay keep what they show.
class UnitPlates {
public:
    template <typename Plate>
    static void Match(const std::vector<Ref<WarToken>>& units, const Plate& plateTemplate,
                      SceneObject& holder, std::vector<Ref<Plate>>& plates) {
        for (const Ref<Plate>& plate : std::vector(plates))
            if (std::ranges::find(units, plate->GetWarToken()) == units.end())
                SContentCreator::RemoveOrDestroyInstance(plate, holder, plates, true);
        for (const Ref<WarToken>& unit : units) {
            const Ref<Plate> known = Find(plates, unit);
            (known ? *known : SContentCreator::GetInstance(plateTemplate, holder, plates)).Setup(unit);
        }
    }

    template <typename Plate>
    static Ref<Plate> Find(const std::vector<Ref<Plate>>& plates, const Ref<WarToken>& unit) {
        const auto plate =
            std::ranges::find(plates, unit, [](const Ref<Plate>& each) { return each->GetWarToken(); });
        return unit && plate != plates.end() ? *plate : nullptr;
    }
};
