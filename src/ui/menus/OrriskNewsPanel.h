#pragma once

#include "core/GameManager.h"
#include "online/services/RSSFeedManager.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"
#include "ui/framework/panels/PanelButtons.h"
#include "ui/framework/panels/PanelInterfaces.h"

#include <string>

class Button;
class CanvasGroup;
class Image;
class NotificationIcon;
class RectTransform;
class Text;

// The makers' latest news: a small button at the edge of the title page, and the card that it opens. Without
// news neither is there. Both come and go with their page.
class OrriskNewsPanel : public Component, public IUIPanel, public IFocusablePanel {
public:
    static void Describe(Description<OrriskNewsPanel>& description);

    void Setup(const RSSFeedManager::RSSFeedChannel& channel);
    void Show() override;
    void Hide() override;
    bool IsShowing() const override;
    int FocusPriority() const override { return 90; }

protected:
    void OnCreated() override;

private:
    void Listen();
    Sequence ShowPicture(std::string address);
    void ShowButton() { SetButtonShowing(true); }
    void SetButtonShowing(bool isWanted);
    void SetContentShowing(bool isWanted);
    void OnNewsButtonClick();
    void OnCloseButtonClick();
    void OnGamepadMenu();

    Ref<Image> picture;
    Ref<Text> title;
    Ref<Text> description;
    Ref<NotificationIcon> unreadDot;
    Ref<RectTransform> button;
    Ref<CanvasGroup> buttonGroup;
    AnimationSettings buttonAnimationSettings;
    Ref<RectTransform> content;
    Ref<CanvasGroup> contentGroup;
    AnimationSettings contentAnimationSettings;
    PanelButtons buttons;
};
