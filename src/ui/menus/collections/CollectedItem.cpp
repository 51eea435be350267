#include "ui/menus/collections/CollectedItem.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "narrative/records/reading/DLCCollectionItemData.h"
#include "ui/framework/looks/StoryPicture.h"

static AssetPath FlagOf(const std::string& storyPack) {
    const Ref<StoryPackData> pack = ArticyDataManager::Find<StoryPackData>(storyPack);
    return pack ? StoryPicture::PathOf(pack->storyPackProperties.flagImage) : AssetPath();
}

CollectedItem CollectedItem::Of(const Ref<CollectionItemData>& item) {
    const CollectionItemProperties& properties = item->collectionItemProperties;
    return {.isUnlocked = item->IsUnlocked(),
            .name = properties.title,
            .description = properties.description,
            .obtainedDate = item->ObtainedDate(),
            .assignedStoryPack = properties.assignedStoryPack,
            .nameInDatabase = item->nameInDatabase,
            .picture = StoryPicture::PathOf(properties.imagePath),
            .badge = FlagOf(properties.assignedStoryPack),
            .record = item};
}

CollectedItem CollectedItem::Of(const Ref<DLCCollectionItemData>& item) {
    const DLCCollectionItemProperties& properties = item->dlcCollectionItemProperties;
    return {.isUnlocked = true,
            .name = properties.title,
            .description = properties.description,
            .obtainedDate = "",
            .assignedStoryPack = "",
            .nameInDatabase = item->nameInDatabase,
            .picture = StoryPicture::PathOf(properties.imagePath),
            .badge = StoryPicture::PathOf("Icons/bonus"),
            .record = nullptr};
}
