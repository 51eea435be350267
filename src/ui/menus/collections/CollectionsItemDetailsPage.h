#pragma once

#include "platform/scene/Component.h"
#include "ui/menus/collections/CollectedItem.h"

class Image;
class InspectRoom;
class ScrollView;
class Text;

// The chosen thing of the collection: in the hand, and what there is to say of it.
class CollectionsItemDetailsPage : public Component {
public:
    static void Describe(Description<CollectionsItemDetailsPage>& description);

    void ShowCollectionItem(const CollectedItem& item);
    void Hide();

private:
    void ShowDate(const std::string& obtainedDate);
    void ShowHowToUnlock(const std::string& storyPack);

    Ref<SceneObject> collectionsItemDetailsPageContainer;
    Ref<InspectRoom> inspectRoom;
    Ref<Text> collectionItemName;
    Ref<Text> collectionItemTitle;
    Ref<Image> storyPackImage;
    Ref<Text> collectionItemDescription;
    Ref<Text> collectionItemObtainedDate;
    Ref<Text> collectionItemLockedDescription;
    Ref<ScrollView> scrollRect;
};
