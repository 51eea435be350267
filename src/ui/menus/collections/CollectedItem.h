#pragma once

#include "platform/scene/FieldSource.h"
#include "platform/scene/Ref.h"

#include <string>
#include <vector>

class CollectionItemData;
class DLCCollectionItemData;

// What the collection shows of a thing, whether the story gave it or everybody has it.
struct CollectedItem {
    static CollectedItem Of(const Ref<CollectionItemData>& item);
    static CollectedItem Of(const Ref<DLCCollectionItemData>& item);

    std::string ShownName() const { return isUnlocked ? name : "Unknown"; }
    std::string ShownState() const { return isUnlocked ? "Unlocked" : "Locked"; }

    bool isUnlocked = true;
    std::string name;
    std::string description;
    std::string obtainedDate;
    std::string assignedStoryPack; // its name among the records
    std::string nameInDatabase;
    AssetPath picture;
    AssetPath badge;                // the flag of its story
    Ref<CollectionItemData> record; // none for what everybody has
};
