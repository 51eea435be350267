#pragma once

#include "platform/scene/Component.h"

#include <vector>

class ConnectionsPanel;
class Image;
class RightPanelCategoryToggle;
struct ConnectionsPage;

// The tab of a page, with the icon and the name from its record.
class TemplateConnectionCategoryToggle : public Component {
public:
    static void Describe(Description<TemplateConnectionCategoryToggle>& description);

    void Setup(int index, const ConnectionsPage& page);
    void SetToggleState(bool state);
    Ref<RightPanelCategoryToggle> GetRightPanelCategoryToggle() const;

    void OnPageChosen(bool state); // wired to the toggle

private:
    Ref<ConnectionsPanel> connectionsPanel;
    std::vector<Ref<Image>> images; // that show the page's icon
    int pageIndex = 0;
};
