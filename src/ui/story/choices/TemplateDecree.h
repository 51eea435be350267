#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"

class CanvasGroup;
class DecreeData;
class NotificationIcon;
class Text;

// A decree in a list: its title, whether it can be signed or is signed already, and whether it is new.
class TemplateDecree : public Component {
public:
    static void Describe(Description<TemplateDecree>& description);

    void Setup(const Ref<DecreeData>& decreeData);
    const Ref<DecreeData>& GetDecreeData() const { return currentDecreeData; }
    // Its paper lies beside the list.
    void SetOpen(bool isOpen);
    // The seal falls on it.
    void Stamp();
    void OnClick();

    Event<Ref<DecreeData>> onDecreeClick;

private:
    Ref<Text> decreeTitle;
    Ref<NotificationIcon> notificationIcon;
    Ref<SceneObject> unavailableIcon;
    Ref<CanvasGroup> enactedIcon;
    Ref<SceneObject> openMark;
    AnimationSettings stampSettings;

    Ref<DecreeData> currentDecreeData;
};
