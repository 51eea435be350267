#pragma once

#include "platform/scene/Component.h"

#include <string>

class MeshRenderer;
class SceneCollectionItemData;

// A thing that lies on the map to be clicked: something that the player has collected, or a prop that opens a
// panel, as the folded newspaper does.
//
// It is there while its model is. CollectionItemManager says when.
class CollectionItem : public Component {
public:
    enum class CollectionItemType { Dynamic = 0, UITrigger = 1 };
    enum class CollectionItemInteractionType {
        Inspect = 0,
        NewsPanel = 1,
        CodexPanel = 2,
        ConnectionsPanel = 3,
        OverviewPanel = 4,
        JournalPanel = 5,
        EscapeMenuPanel = 6,
        CountryDetailsPanel = 7,
        CharacterDetailsPanel = 8
    };

    static void Describe(Description<CollectionItem>& description);

    void SetCollectionItemState(bool state);
    const std::string& GetCollectionItemNameInDatabase() const { return collectionItemNameInDatabase; }
    CollectionItemType GetCollectionItemType() const { return collectionItemType; }
    bool IsDynamic() const { return collectionItemType == CollectionItemType::Dynamic; }
    void OnCollectionItemClick();

protected:
    void OnCreated() override;

private:
    void Setup();

    CollectionItemType collectionItemType = CollectionItemType::Dynamic;
    CollectionItemInteractionType collectionItemInteractionType = CollectionItemInteractionType::Inspect;
    std::string collectionItemNameInDatabase;
    Ref<SceneObject> modelContainer;
    Ref<MeshRenderer> meshRenderer; // of a dynamic one
    Ref<SceneCollectionItemData> collectionItemData;
    Ref<SceneObject> disabledObjectOnCollectionItemActivation; // may be left out
};
