#pragma once

#include "map/things/CollectionItem.h"
#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CollectionItemData;

// What the player has collected, and which of it lies on the map. Most things there were never collected:
// they open a panel.
//
// An item is unlocked for good when the story first shows it. Its achievement says the same on the player's
// profile: whichever is there first brings the other along.
class CollectionItemManager : public Component {
public:
    static void Describe(Description<CollectionItemManager>& description);

    // Shows or hides everything on the map as its record says.
    void Setup();
    const Color& GetCollectionItemOutlineColor(CollectionItem::CollectionItemType type) const;

    // Script functions. All names are those of records.
    static void EnableCollectionItem(const std::string& collectionItemNameInDatabase);
    static void DisableCollectionItem(const std::string& collectionItemNameInDatabase);
    static bool IsCollectionItemShowing(const std::string& collectionItemNameInDatabase);
    static int GetUnlockedCollectionItemsCount(const std::string& storyPackNameInDatabase);

protected:
    void OnCreated() override;

private:
    void SetupAchievementStatus();
    static void Unlock(const Ref<CollectionItemData>& item);

    Color uiTriggerItemOutlineColor;
    Color dynamicItemOutlineColor;
    std::vector<Ref<CollectionItem>> collectionItems; // of the scene
};
