#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "war/lines/WarSupplyLine.h"

#include <string>
#include <vector>

// Knows which tiles are supplied: those that an unbroken run of tiles of their own side connects to that
// side's end of a line.
class WarSupplyLineManager : public Component {
public:
    static void Describe(Description<WarSupplyLineManager>& description);

    void Setup(); // for the current operation
    // After something on these lines has changed.
    void SetupSupplyLines(const std::vector<Ref<WarSupplyLine>>& lines);

    const std::vector<Ref<WarSupplyLine>>& SupplyLines() const { return supplyLines; }
    static bool IsTileConnectedToSupplySource(const WarSupplyLine& line, const WarTile& tile);
    static bool IsTileConnectedToAnySupplySource(const WarTile& tile);

    void BreakSupplyLine(const Ref<WarTile>& tile) { SetBroken(tile, true); }
    void RestoreSupplyLine(const Ref<WarTile>& tile) { SetBroken(tile, false); }

    // For those who draw them.
    Event<> onSetup;
    Event<Ref<WarSupplyLine>> onSupplyLineChanged;

protected:
    void OnCreated() override;

private:
    void BreakSupplyLineNamed(const std::string& tileName);
    void RestoreSupplyLineNamed(const std::string& tileName);
    void SetBroken(const Ref<WarTile>& tile, bool isBroken);

    std::vector<Ref<WarSupplyLine>> supplyLines;
};
