#pragma once

#include "platform/scene/Component.h"

class ConnectionsPanel;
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
    int pageIndex = 0;
};
