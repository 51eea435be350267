#include "narrative/records/reading/CollectionItemData.h"

#include "narrative/StoryHost.h"
#include "platform/dialogue/DialogueState.h"

const FieldTable CollectionItemProperties::table = {
    Text<&CollectionItemProperties::title>("CollectionItemName"),
    Text<&CollectionItemProperties::description>("CollectionItemDescription"),
    Text<&CollectionItemProperties::achievementId>("AchievementId",
                                                   Means::File("../labels/achievements/*.xml")),
    Text<&CollectionItemProperties::groupName>("CollectionItemGroupName"),
    Bool<&CollectionItemProperties::isNotificationActive>("IsNotificationActive"),
    Required(Text<&CollectionItemProperties::isUnlockedVariable>("IsUnlockedVariable", Means::Variable)),
    Text<&CollectionItemProperties::obtainedDateVariable>("ObtainedDateVariable", Means::Variable),
    Bool<&CollectionItemProperties::isShowing>("IsShowing"),
    Text<&CollectionItemProperties::assignedStoryPack>("AssignedStoryPack", Means::Record("StoryPack")),
    Picture<&CollectionItemProperties::imagePath>("CollectionItemImage", "Collection Items"),
};

const RecordKind CollectionItemData::kind = {
    "IsCollectionItem", New<CollectionItemData>, {Block<&CollectionItemData::collectionItemProperties>()}};

bool CollectionItemData::IsUnlocked() const {
    const CollectionItemProperties& item = collectionItemProperties;
    if (!item.achievementId.empty() && StoryHost::Instance().isAchievementUnlocked(item.achievementId))
        return true;
    return DialogueState::ReadVariable(item.isUnlockedVariable).AsBool();
}

void CollectionItemData::SetIsUnlocked(bool isUnlocked) {
    if (isUnlocked)
        DialogueState::WriteVariable(collectionItemProperties.isUnlockedVariable, true);
}

std::string CollectionItemData::ObtainedDate() const {
    return DialogueState::ReadVariable(collectionItemProperties.obtainedDateVariable).AsText();
}

void CollectionItemData::SetObtainedDate(const std::string& date) {
    DialogueState::WriteVariable(collectionItemProperties.obtainedDateVariable, date);
}
