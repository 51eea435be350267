#pragma once

#include "war/ui/WarMapPanel.h"

#include <vector>

class TemplateWarTokenCityStats;
class WarToken;

// A plate for each city, with what it is worth. That of the city under the pointer is seen, unless it defends
// in a battle, whose card says more.
class WarTokenCityStatsPanel : public WarMapPanel {
public:
    static void Describe(Description<WarTokenCityStatsPanel>& description);

    // One for each city that is there now.
    void Setup();
    // Refreshes the one that the unit has, if any.
    void Setup(const Ref<WarToken>& unit);
    void Show(const Ref<WarToken>& city);
    void HideAll();

protected:
    void OnWarFragmentEnd() override { HideAll(); }

private:
    Ref<TemplateWarTokenCityStats> templateWarTokenCityStats;
    Ref<SceneObject> container;
    std::vector<Ref<TemplateWarTokenCityStats>> instantiatedWarTokenCityStats;
    Ref<WarToken> currentWarToken;
};
