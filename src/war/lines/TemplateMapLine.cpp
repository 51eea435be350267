#include "war/lines/TemplateMapLine.h"

#include "platform/scene/Description.h"
#include "war/lines/TemplateMapLineSection.h"

static const ComponentClass<TemplateMapLine> registration;

void TemplateMapLine::Describe(Description<TemplateMapLine>& description) {
    description.Fields<&TemplateMapLine::templateMapLineSection>();
}

void TemplateMapLine::Setup(const Ref<WarSupplyLine>& supplyLine) {
    currentSupplyLine = supplyLine;
    Build(supplyLine->tiles,
          [](TemplateMapLineSection& section, const WarTile& startTile, const WarTile& endTile,
             bool isFirst) { section.SetupSupplyLine(startTile, endTile, isFirst); });
}

void TemplateMapLine::Setup(const Ref<WarNavalBlockade>& navalBlockade) {
    currentSupplyLine = nullptr;
    Build(navalBlockade->blockadeTriggerTiles,
          [&](TemplateMapLineSection& section, const WarTile& startTile, const WarTile& endTile,
              bool isFirst) { section.SetupNavalBlockade(*navalBlockade, startTile, endTile, isFirst); });
}

// The sections of before serve again; a line never changes its tiles.
void TemplateMapLine::Build(const std::vector<Ref<WarTile>>& tiles, const SetupSection& setupSection) {
    for (std::size_t i = 0; i + 1 < tiles.size(); ++i) {
        if (i == instantiatedMapLineSections.size()) {
            SceneObject& section = templateMapLineSection->Object().Copy(&Object());
            section.SetActive(true);
            instantiatedMapLineSections.emplace_back(section.Get<TemplateMapLineSection>());
        }
        setupSection(*instantiatedMapLineSections[i], *tiles[i], *tiles[i + 1], i == 0);
    }
}
