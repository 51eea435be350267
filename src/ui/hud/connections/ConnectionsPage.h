#pragma once

#include "platform/scene/Ref.h"

#include <optional>
#include <string>
#include <vector>

class ConnectionPositionData;
class ConnectionsPanelPageData;

// A page of the connections panel, with what all three kinds of its record have.
struct ConnectionsPage {
    Ref<ConnectionsPanelPageData> record;
    std::string name;
    std::string imagePath;
    std::vector<std::string> positions;

    // Of any story; none where no record has that name.
    static std::optional<ConnectionsPage> Find(const std::string& nameInDatabase);
    // Those of the current story. What no record stands behind is left out.
    static std::vector<ConnectionsPage> OfCurrentStory();

    // The posts on it; some are only seen while somebody holds them.
    std::vector<Ref<ConnectionPositionData>> ShownPositions() const;
    bool IsAnythingNew() const;
    // The player has seen its posts.
    void ForgetNews() const;
};
