#include "ui/menus/collections/CollectionItemManager.h"

#include "core/GameManager.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "narrative/records/reading/DLCCollectionItemData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "online/services/StoreManager.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "platform/scene/Time.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "util/DateTimeFormats.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <algorithm>

static const ComponentClass<CollectionItemManager> registration;
static const ManagerClass<CollectionItemManager> slot;

static Ref<CollectionItemData> FindItem(const std::string& name) {
    Ref<CollectionItemData> item = ArticyDataManager::Find<CollectionItemData>(name);
    if (!item)
        Log::Error("Cant find CollectionItem data with name: " + name);
    return item;
}

void CollectionItemManager::Describe(Description<CollectionItemManager>& description) {
    description.Fields<&CollectionItemManager::uiTriggerItemOutlineColor,
                       &CollectionItemManager::dynamicItemOutlineColor>();
}

void CollectionItemManager::OnCreated() {
    using Self = CollectionItemManager;
    const TextMeaning item = Means::Record("CollectionItem");
    FunctionRegistry::Register(this, "EnableCollectionItem", &Self::EnableCollectionItem, {item});
    FunctionRegistry::Register(this, "DisableCollectionItem", &Self::DisableCollectionItem, {item});
    FunctionRegistry::Register(this, "IsCollectionItemShowing", &Self::IsCollectionItemShowing, {item});
    FunctionRegistry::Register(this, "GetUnlockedCollectionItemsCount",
                               &Self::GetUnlockedCollectionItemsCount, {Means::Record("StoryPack")});
    for (CollectionItem* thing : Scenes::FindAll<CollectionItem>())
        collectionItems.push_back(thing);
    GameManager::OnReady(this, &Self::SetupAchievementStatus);
}

// --- on the map

void CollectionItemManager::Setup() {
    for (const Ref<CollectionItem>& thing : collectionItems) {
        const std::string& name = thing->GetCollectionItemNameInDatabase();
        if (!thing->IsDynamic())
            thing->SetCollectionItemState(true);
        else if (const auto item = ArticyDataManager::Find<CollectionItemData>(name))
            thing->SetCollectionItemState(item->IsShowing());
        else if (ArticyDataManager::Find<DLCCollectionItemData>(name))
            thing->SetCollectionItemState(true);
    }
}

const Color&
CollectionItemManager::GetCollectionItemOutlineColor(CollectionItem::CollectionItemType type) const {
    return type == CollectionItem::CollectionItemType::Dynamic ? dynamicItemOutlineColor
                                                               : uiTriggerItemOutlineColor;
}

// --- what scripts do

void CollectionItemManager::EnableCollectionItem(const std::string& collectionItemNameInDatabase) {
    const Ref<CollectionItemData> item = FindItem(collectionItemNameInDatabase);
    if (!item)
        return;
    const std::string& group = item->collectionItemProperties.groupName;
    for (const Ref<CollectionItemData>& other : ArticyDataManager::CollectionItemData())
        if (!group.empty() && other->collectionItemProperties.groupName == group)
            other->SetIsShowing(false);
    item->SetIsShowing(true);
    if (!item->IsUnlocked())
        Unlock(item);
}

void CollectionItemManager::Unlock(const Ref<CollectionItemData>& item) {
    const CollectionItemProperties& properties = item->collectionItemProperties;
    item->SetIsUnlocked(true);
    const Ref<StoreManager> store = Managers::Instance()->StoreManager();
    if (store && !properties.achievementId.empty())
        store->UnlockAchievement(properties.achievementId);
    item->SetObtainedDate(
        DateTimeFormats::Format(Time::Local(), DateTimeFormats::CollectionItemObtainedDateFormat));
    item->SetIsNotificationActive(true);
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!notifications)
        return;
    notifications->onIsCollectionItemNotificationActiveChange.Raise(item, true);
    notifications->AddNotificationToQueue({"Collection Item Unlocked", properties.title,
                                           StoryPicture::PathOf(properties.imagePath),
                                           [name = item->nameInDatabase] {
                                               if (const auto menu = Panels::Instance()->EscapeMenuPanel())
                                                   menu->OnCollectionsClick(name);
                                           }});
}

void CollectionItemManager::DisableCollectionItem(const std::string& collectionItemNameInDatabase) {
    if (const Ref<CollectionItemData> item = FindItem(collectionItemNameInDatabase))
        item->SetIsShowing(false);
}

bool CollectionItemManager::IsCollectionItemShowing(const std::string& collectionItemNameInDatabase) {
    const Ref<CollectionItemData> item = FindItem(collectionItemNameInDatabase);
    return item && item->IsShowing();
}

int CollectionItemManager::GetUnlockedCollectionItemsCount(const std::string& storyPackNameInDatabase) {
    if (!ArticyDataManager::Find<StoryPackData>(storyPackNameInDatabase)) {
        Log::Error("Cant find Story Pack data with name: " + storyPackNameInDatabase);
        return 0;
    }
    const auto& items = ArticyDataManager::CollectionItemData();
    return static_cast<int>(std::ranges::count_if(items, [&](const auto& item) {
        return item->collectionItemProperties.assignedStoryPack == storyPackNameInDatabase &&
               item->IsUnlocked();
    }));
}

// --- achievements

void CollectionItemManager::SetupAchievementStatus() {
    const Ref<StoreManager> store = Managers::Instance()->StoreManager();
    for (const Ref<CollectionItemData>& item : ArticyDataManager::CollectionItemData()) {
        const CollectionItemProperties& properties = item->collectionItemProperties;
        if (properties.achievementId.empty())
            continue;
        if (store->IsAchievementUnlocked(properties.achievementId))
            item->SetIsUnlocked(true);
        else if (DialogueState::ReadVariable(properties.isUnlockedVariable).AsBool())
            store->UnlockAchievement(properties.achievementId);
    }
}
