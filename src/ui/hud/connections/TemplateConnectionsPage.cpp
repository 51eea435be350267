#include "ui/hud/connections/TemplateConnectionsPage.h"

#include "narrative/records/people/CompositionPageData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/people/FactionsPageData.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "ui/hud/connections/ConnectionsAdvisorsPage.h"
#include "ui/hud/connections/ConnectionsCompositionPage.h"
#include "ui/hud/connections/ConnectionsFactionsPage.h"
#include "ui/hud/connections/ConnectionsPage.h"

static const ComponentClass<TemplateConnectionsPage> registration;

void TemplateConnectionsPage::Describe(Description<TemplateConnectionsPage>& description) {
    description.Fields<&TemplateConnectionsPage::advisorsPage, &TemplateConnectionsPage::factionsPage,
                       &TemplateConnectionsPage::compositionsPage>();
}

void TemplateConnectionsPage::Setup(const ConnectionsPage& page) {
    Object().SetName(page.record->nameInDatabase);
    const Ref<FactionsPageData> factions = RefCast<FactionsPageData>(page.record);
    const Ref<CompositionPageData> composition = RefCast<CompositionPageData>(page.record);
    const std::vector<Ref<ConnectionPositionData>> positions = page.ShownPositions();

    factionsPage->Object().SetActive(static_cast<bool>(factions));
    compositionsPage->Object().SetActive(static_cast<bool>(composition));
    advisorsPage->Object().SetActive(!factions && !positions.empty());
    if (factions)
        factionsPage->Setup(*factions);
    else
        advisorsPage->Setup(positions);
    if (composition)
        compositionsPage->Setup(*composition);
}
