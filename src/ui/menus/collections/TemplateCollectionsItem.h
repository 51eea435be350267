#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"
#include "ui/menus/collections/CollectedItem.h"

#include <functional>

class Image;
class NotificationIcon;
class Text;
class Toggle;

// A tile of the collection.
class TemplateCollectionsItem : public Component, public SelectionHandler {
public:
    using OnChosen = std::function<void(const CollectedItem&)>;

    static void Describe(Description<TemplateCollectionsItem>& description);

    void Setup(CollectedItem item, OnChosen whenChosen);
    void SetToggleState(bool state);
    const std::string& GetCollectionItemNameInDatabase() const { return current.nameInDatabase; }

    void OnSelect() override;
    void OnDeselect() override {}

private:
    void OnCollectionItemClick(bool state);
    void OnCollectionItemIsNotificationActiveChange(const Ref<CollectionItemData>& record, bool isActive);

    Ref<Toggle> toggle;
    Ref<Image> collectionsItemImage;
    Ref<Text> collectionsItemName;
    Ref<Text> collectionsItemTitle;
    Ref<Image> collectionsItemStoryPackImage;
    Ref<NotificationIcon> notificationIcon;
    Color unlockedCollectionsItemImageColor;
    Color lockedCollectionsItemImageColor;

    CollectedItem current;
    OnChosen onChosen;
    bool currentState = false;
};
