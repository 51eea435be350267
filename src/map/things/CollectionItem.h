#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <utility>

class MeshRenderer;
class SceneCollectionItemData;
template <typename T>
struct EnumNames;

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

template <>
struct EnumNames<CollectionItem::CollectionItemType> {
    static constexpr std::pair<const char*, CollectionItem::CollectionItemType> names[] = {
        {"Dynamic", CollectionItem::CollectionItemType::Dynamic},
        {"UITrigger", CollectionItem::CollectionItemType::UITrigger}};
};

template <>
struct EnumNames<CollectionItem::CollectionItemInteractionType> {
    using Type = CollectionItem::CollectionItemInteractionType;
    static constexpr std::pair<const char*, Type> names[] = {
        {"Inspect", Type::Inspect},
        {"NewsPanel", Type::NewsPanel},
        {"CodexPanel", Type::CodexPanel},
        {"ConnectionsPanel", Type::ConnectionsPanel},
        {"OverviewPanel", Type::OverviewPanel},
        {"JournalPanel", Type::JournalPanel},
        {"EscapeMenuPanel", Type::EscapeMenuPanel},
        {"CountryDetailsPanel", Type::CountryDetailsPanel},
        {"CharacterDetailsPanel", Type::CharacterDetailsPanel}};
};
