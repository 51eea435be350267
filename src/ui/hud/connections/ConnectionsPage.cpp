#include "ui/hud/connections/ConnectionsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/AdvisorsPageData.h"
#include "narrative/records/people/CompositionPageData.h"
#include "narrative/records/people/ConnectionPositionData.h"
#include "narrative/records/people/ConnectionsPanelData.h"
#include "narrative/records/people/FactionsPageData.h"
#include "util/Log.h"

#include <algorithm>

namespace {

template <typename Record, typename Properties>
std::optional<ConnectionsPage> FindPage(Properties Record::*properties, const std::string& name) {
    const Ref<Record> record = ArticyDataManager::Find<Record>(name);
    if (!record)
        return std::nullopt;
    const Properties& page = record.Get()->*properties;
    return ConnectionsPage{record, page.name, page.imagePath, page.positions};
}

} // namespace

std::optional<ConnectionsPage> ConnectionsPage::Find(const std::string& nameInDatabase) {
    if (auto page = FindPage(&AdvisorsPageData::advisorsPageProperties, nameInDatabase))
        return page;
    if (auto page = FindPage(&FactionsPageData::factionsPageProperties, nameInDatabase))
        return page;
    return FindPage(&CompositionPageData::compositionPageProperties, nameInDatabase);
}

std::vector<ConnectionsPage> ConnectionsPage::OfCurrentStory() {
    const std::vector<Ref<ConnectionsPanelData>>& panels = ArticyDataManager::ConnectionsPanelData();
    if (panels.empty()) {
        Log::Error("Cant find connections panel data");
        return {};
    }
    std::vector<ConnectionsPage> pages;
    for (const std::string& name : panels.front()->connectionsPanelProperties.pages)
        if (std::optional<ConnectionsPage> page = Find(name))
            pages.push_back(std::move(*page));
        else
            Log::Error("Cant find page with page name: " + name);
    return pages;
}

std::vector<Ref<ConnectionPositionData>> ConnectionsPage::ShownPositions() const {
    std::vector<Ref<ConnectionPositionData>> shown;
    for (const std::string& name : positions) {
        const Ref<ConnectionPositionData> position = ArticyDataManager::Find<ConnectionPositionData>(name);
        if (!position)
            Log::Error("Cant find connection position with name: " + name);
        else if (!position->AssignedConnection().empty() ||
                 !position->connectionPositionProperties.hideOnEmptyConnection)
            shown.push_back(position);
    }
    return shown;
}

bool ConnectionsPage::IsAnythingNew() const {
    const std::vector<Ref<ConnectionPositionData>> shown = ShownPositions();
    return std::any_of(shown.begin(), shown.end(), [](const Ref<ConnectionPositionData>& position) {
        return position->IsNotificationActive();
    });
}

void ConnectionsPage::ForgetNews() const {
    for (const Ref<ConnectionPositionData>& position : ShownPositions())
        position->SetIsNotificationActive(false);
}
