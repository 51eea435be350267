#pragma once

#include "platform/scene/Component.h"
#include "war/lines/WarNavalBlockade.h"
#include "war/lines/WarSupplyLine.h"

#include <functional>
#include <vector>

class TemplateMapLineSection;

// A supply line or a blockade, drawn on the war map from tile to tile.
class TemplateMapLine : public Component {
public:
    static void Describe(Description<TemplateMapLine>& description);

    void Setup(const Ref<WarSupplyLine>& supplyLine);
    void Setup(const Ref<WarNavalBlockade>& navalBlockade);
    const Ref<WarSupplyLine>& GetCurrentSupplyLine() const { return currentSupplyLine; }

private:
    using SetupSection = std::function<void(TemplateMapLineSection& section, const WarTile& startTile,
                                            const WarTile& endTile, bool isFirst)>;
    void Build(const std::vector<Ref<WarTile>>& tiles, const SetupSection& setupSection);

    Ref<TemplateMapLineSection> templateMapLineSection;
    std::vector<Ref<TemplateMapLineSection>> instantiatedMapLineSections; // in drawing order
    Ref<WarSupplyLine> currentSupplyLine;
};
