#pragma once

#include "platform/scene/Component.h"

#include <string>

class Button;
class ConnectionData;
class ConnectionPositionData;
class Image;
class NotificationIcon;
class Text;

// A post: the portrait of whoever holds it, framed, with a plate below. A vacant one is an empty frame that
// hangs askew.
class TemplateConnectionPosition : public Component {
public:
    static void Describe(Description<TemplateConnectionPosition>& description);

    void Setup(const Ref<ConnectionPositionData>& connectionPositionData);

    // Wired to the picture and to the badge of a party: the codex on who it is.
    void OnConnectionClick();
    void OnAffiliationClick() { OnConnectionClick(); }

private:
    void ShowHolder(const Ref<ConnectionData>& holder);
    void OnIsNotificationActiveChange(Ref<ConnectionPositionData> position, bool isActive);

    Ref<SceneObject> frame;
    Ref<Image> connectionImage;
    Ref<Text> connectionName;
    Ref<Text> emptyConnectionName;
    Ref<Text> connectionTitle;
    Ref<Image> affiliationImage;
    Ref<Text> affiliationTooltipText;
    Ref<NotificationIcon> notificationIcon;
    Ref<Button> button;

    Ref<ConnectionPositionData> currentConnectionPositionData;
    std::string codexTitle;
};
