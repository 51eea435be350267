#include "ui/hud/connections/ConnectionsFactionsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/people/FactionData.h"
#include "narrative/records/people/FactionsPageData.h"
#include "platform/scene/Description.h"
#include "ui/hud/connections/TemplateFaction.h"
#include "util/Log.h"
#include "util/SContentCreator.h"

static const ComponentClass<ConnectionsFactionsPage> registration;

void ConnectionsFactionsPage::Describe(Description<ConnectionsFactionsPage>& description) {
    description
        .Fields<&ConnectionsFactionsPage::templateFaction, &ConnectionsFactionsPage::factionsContainer>();
}

void ConnectionsFactionsPage::Setup(const FactionsPageData& page) {
    SContentCreator::RemoveAllInstances(*factionsContainer, instantiatedFactions);
    const auto& [name, imagePath, factions, positions] = page.factionsPageProperties;
    for (std::size_t i = 0; i < factions.size(); ++i) {
        const Ref<FactionData> faction = ArticyDataManager::Find<FactionData>(factions[i]);
        if (!faction) {
            Log::Error("Cant find faction with name: " + factions[i]);
            continue;
        }
        const std::string keyFigure = i < positions.size() ? positions[i] : "";
        SContentCreator::GetInstance(*templateFaction, *factionsContainer, instantiatedFactions)
            .Setup(faction, ArticyDataManager::Find<ConnectionPositionData>(keyFigure));
    }
}
