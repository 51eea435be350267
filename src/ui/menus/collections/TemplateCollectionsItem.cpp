#include "ui/menus/collections/TemplateCollectionsItem.h"

#include "core/GameManager.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "platform/scene/Description.h"
#include "platform/ui/Image.h"
#include "platform/ui/Selection.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/looks/NotificationIcon.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"

#include <utility>

static const ComponentClass<TemplateCollectionsItem> registration;

// Only in a story: the main menu marks nothing as new.
static Ref<NotificationPanel> Notifications() {
    return GameManager::Instance()->IsInMainMenu() ? nullptr : Panels::Instance()->NotificationPanel();
}

void TemplateCollectionsItem::Describe(Description<TemplateCollectionsItem>& description) {
    using This = TemplateCollectionsItem;
    description
        .Fields<&This::toggle, &This::collectionsItemImage, &This::collectionsItemName,
                &This::collectionsItemTitle, &This::collectionsItemStoryPackImage, &This::notificationIcon,
                &This::unlockedCollectionsItemImageColor, &This::lockedCollectionsItemImageColor>()
        .Operations<&This::OnCollectionItemClick>();
}

void TemplateCollectionsItem::Setup(CollectedItem item, OnChosen whenChosen) {
    current = std::move(item);
    onChosen = std::move(whenChosen);
    collectionsItemName->SetText(current.ShownName());
    collectionsItemTitle->SetText(current.ShownState());
    StoryPicture::Show(collectionsItemStoryPackImage, current.badge);
    StoryPicture::Show(collectionsItemImage, current.picture);
    collectionsItemImage->SetColor(current.isUnlocked ? unlockedCollectionsItemImageColor
                                                      : lockedCollectionsItemImageColor);
    const Ref<NotificationPanel> notifications = Notifications();
    if (notifications)
        notifications->onIsCollectionItemNotificationActiveChange.Add(
            this, &TemplateCollectionsItem::OnCollectionItemIsNotificationActiveChange);
    notificationIcon->SetShowing(notifications && current.record && current.record->IsNotificationActive());
}

void TemplateCollectionsItem::OnCollectionItemIsNotificationActiveChange(
    const Ref<CollectionItemData>& record, bool isActive) {
    if (record == current.record)
        notificationIcon->SetShowing(isActive);
}

void TemplateCollectionsItem::SetToggleState(bool state) {
    toggle->SetValue(state);
}

// The details beside it tell of what is framed.
void TemplateCollectionsItem::OnSelect() {
    if (Selection::IsShown())
        toggle->SetValue(true);
}

void TemplateCollectionsItem::OnCollectionItemClick(bool state) {
    if (std::exchange(currentState, state) == state || !state)
        return;
    if (current.record) {
        current.record->SetIsNotificationActive(false);
        if (const Ref<NotificationPanel> notifications = Notifications())
            notifications->onIsCollectionItemNotificationActiveChange.Raise(current.record, false);
    }
    onChosen(current);
}
