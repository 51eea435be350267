#pragma once

#include "platform/scene/Component.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>

class NotificationIcon;
class Text;
class Toggle;

// A toggle that opens and closes a panel, and is on exactly while that shows, whoever opened it.
//
// Beside it are the Toggle itself and the HoverNote with its name.
class PanelToggle : public Component {
public:
    static void Describe(Description<PanelToggle>& description);

    // As the player does it.
    void SetToggleState(bool isOn);
    bool IsOn() const;
    // The badge is only seen while the toggle is off.
    void SetNotificationState(bool isNew);
    bool HasNotification() const;
    const std::string& GetTooltipText() const;

protected:
    void OnCreated() override;

    // A panel of any base.
    void Follow(const Ref<IUIPanel>& followed);
    virtual void OpenPanel() { panel->Show(); }
    virtual bool IsPanelOpen() const { return panel->IsShowing(); }

    Ref<Text> tooltip;

private:
    void OnValueChanged(bool isOn);
    void ShowPanelState();
    Toggle& Control() const;

    Ref<NotificationIcon> notificationIcon;
    Ref<IUIPanel> panel;
};
