#pragma once

#include "platform/scene/Component.h"

class Image;
class NewsCategoryData;
class NewsPanel;
class NewspaperNotificationIcon;
class Toggle;

// The tab of a newspaper. One that prints nothing this turn can't be chosen.
class TemplateNewsCategoryToggle : public Component {
public:
    static void Describe(Description<TemplateNewsCategoryToggle>& description);

    void Setup(int index, const Ref<NewsCategoryData>& newsCategoryData);
    void SetUnreadNewsCount();
    void SetToggleState(bool state);
    bool IsInteractable() const;
    int GetUnreadNewsCount() const { return unreadNewsCount; }
    const Ref<NewsCategoryData>& GetNewsCategoryData() const { return currentNewsCategoryData; }

    void OnValueChanged(bool state); // wired to the toggle

private:
    void SetInteractable(bool state);

    Ref<NewsPanel> newsPanel;
    Ref<Toggle> toggle;
    Ref<Image> buttonImage;
    Ref<Image> selectedButtonImage;
    Ref<NewspaperNotificationIcon> notificationIcon;

    int currentIndex = 0;
    int unreadNewsCount = 0;
    Ref<NewsCategoryData> currentNewsCategoryData;
};
