#include "ui/hud/connections/ConnectionsPage.h"

#include "core/util/Log.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/AdvisorsPageData.h"
#include "narrative/records/CompositionPageData.h"
#include "narrative/records/ConnectionPositionData.h"
#include "narrative/records/ConnectionsPanelData.h"
#include "narrative/records/FactionsPageData.h"
#include "narrative/records/FindRecord.h"

#include <algorithm>

namespace {

template <typename Record, typename Properties>
std::optional<ConnectionsPage> FindAmong(const std::vector<Ref<Record>>& records,
                                         Properties Record::*properties, const std::string& name) {
    const Ref<Record> record = FindRecord(records, name);
    if (!record)
        return std::nullopt;
    const Properties& page = record.Get()->*properties;
    return ConnectionsPage{record, page.name, page.imagePath, page.positions};
}

} // namespace

std::optional<ConnectionsPage> ConnectionsPage::Find(const std::string& nameInDatabase) {
    if (auto page = FindAmong(ArticyDataManager::AdvisorsPageData(),
                              &AdvisorsPageData::advisorsPageProperties, nameInDatabase))
        return page;
    if (auto page = FindAmong(ArticyDataManager::FactionsPageData(),
                              &FactionsPageData::factionsPageProperties, nameInDatabase))
        return page;
    return FindAmong(ArticyDataManager::CompositionPageData(),
                     &CompositionPageData::compositionPageProperties, nameInDatabase);
}

std::vector<ConnectionsPage> ConnectionsPage::OfCurrentStory() {
    const std::vector<Ref<ConnectionsPanelData>> panels = ArticyDataManager::ConnectionsPanelData();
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
    const std::vector<Ref<ConnectionPositionData>> all = ArticyDataManager::ConnectionPositionData();
    std::vector<Ref<ConnectionPositionData>> shown;
    for (const std::string& name : positions) {
        const Ref<ConnectionPositionData> position = FindRecord(all, name);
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
        if (position->IsNotificationActive())
            position->SetIsNotificationActive(false);
}
