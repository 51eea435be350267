#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <utility>
#include <vector>

// The statistics in their order, numbers and ratings alike.
struct HUDPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::vector<std::string> hudSlots;
};

// Which statistics stand on the screen during play.
class HUDPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    const std::vector<std::string>& HUDSlots() const { return hudPanelProperties.hudSlots; }
    void SetHUDSlots(std::vector<std::string> names) { Store(hudPanelProperties.hudSlots, std::move(names)); }

    HUDPanelProperties hudPanelProperties;
    AppBundleProperties appBundleProperties;
};
