#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "war/lines/WarNavalBlockade.h"

#include <vector>

// Closes waters to a side while the other one holds their blockade.
class WarNavalBlockadeManager : public Component {
public:
    static void Describe(Description<WarNavalBlockadeManager>& description);

    void Setup(); // for the current operation
    // After a tile has changed hands, or ships their places.
    void SetupNavalBlockades();

    const std::vector<Ref<WarNavalBlockade>>& ActiveNavalBlockades() const { return activeNavalBlockades; }

    // For those who draw them.
    Event<> onSetup;
    Event<> onNavalBlockadesChanged;

private:
    void CloseTiles();
    static void Open(WarTile& tile);

    std::vector<Ref<WarNavalBlockade>> activeNavalBlockades;
};
