#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/scene/Event.h"
#include "platform/tween/AnimationSettings.h"

#include <string>

class CanvasGroup;
class FoldLayout;
class Graphic;
class NotificationIcon;
class SceneObject;
class Text;
class Toggle;

// A heading that opens and closes what is below it, as parts/Foldable Section.xml shows it.
//
// It is as high as what it holds, also when that changes. What is folded away is switched off: no link in it
// can be reached.
class FoldableSection : public Component {
public:
    static void Describe(Description<FoldableSection>& description);

    const Ref<Text>& GetTitle() const { return title; }
    // Where the rows go.
    SceneObject& Content() const;

    bool IsOpen() const;
    // As the player does it.
    void SetOpen(bool isOpen);
    // Before it is seen. Nobody is told.
    void SetOpenAtOnce(bool isOpen);
    Event<bool> onOpenChanged;

    // The badge is only seen while the section is closed: what is new shows its own below.
    void SetNotificationState(bool state);
    bool GetNotificationState() const;

    void OnValueChanged(bool state); // wired to the heading

protected:
    void OnCreated() override;

private:
    void ShowState(bool isOpen);
    void SwitchOffIfClosed();

    Ref<Toggle> toggle;
    Ref<Text> title;
    Ref<Graphic> arrow; // points up while the section is open
    Ref<FoldLayout> content;
    Ref<CanvasGroup> contentGroup;
    Ref<NotificationIcon> notificationIcon; // may be left out
    Color defaultTextColor, highlightedTextColor;
    AnimationSettings expandSettings;
    AnimationSettings minimizeSettings;
};
