#include "ui/hud/connections/ConnectionsAdvisorsPage.h"

#include "narrative/records/people/ConnectionPositionData.h"
#include "platform/scene/Description.h"
#include "ui/hud/connections/TemplateConnectionPosition.h"
#include "util/SContentCreator.h"

static const ComponentClass<ConnectionsAdvisorsPage> registration;

void ConnectionsAdvisorsPage::Describe(Description<ConnectionsAdvisorsPage>& description) {
    description.Fields<&ConnectionsAdvisorsPage::templateConnectionPosition,
                       &ConnectionsAdvisorsPage::connectionPositionsContainer>();
}

void ConnectionsAdvisorsPage::Setup(const std::vector<Ref<ConnectionPositionData>>& positions) {
    SContentCreator::RemoveAllInstances(*connectionPositionsContainer, instantiatedConnectionPositions);
    for (const Ref<ConnectionPositionData>& position : positions)
        SContentCreator::GetInstance(*templateConnectionPosition, *connectionPositionsContainer,
                                     instantiatedConnectionPositions)
            .Setup(position);
}
