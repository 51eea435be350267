#include "ui/menus/collections/CollectedItem.h"

#include "narrative/records/CollectionItemData.h"
#include "narrative/records/DLCCollectionItemData.h"
#include "ui/framework/StoryPicture.h"

CollectedItem CollectedItem::Of(const Ref<CollectionItemData>& item) {
    const CollectionItemProperties& properties = item->collectionItemProperties;
    return {.isUnlocked = item->IsUnlocked(),
            .name = properties.title,
            .description = properties.description,
            .obtainedDate = item->ObtainedDate(),
            .assignedStoryPack = properties.assignedStoryPack,
            .nameInDatabase = item->nameInDatabase,
            .picture = StoryPicture::PathOf(properties.imagePath),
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
            .record = nullptr};
}
