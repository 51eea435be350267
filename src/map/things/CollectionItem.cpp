#include "map/things/CollectionItem.h"

#include "map/things/SceneCollectionItemData.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/navigation/NavigationPanel.h"
#include "ui/screens/EscapeMenuPanel.h"
#include "ui/story/CharacterDetailsPanel.h"
#include "ui/story/CountryDetailsPanel.h"
#include "util/AssetLoader.h"
#include "util/Log.h"

static const ComponentClass<CollectionItem> registration;

namespace {

// As if its toggle in the navigation bar had been pressed.
void OpenSidePanel(NavigationToggleType type) {
    if (const Ref<NavigationPanel> navigation = Panels::Instance()->NavigationPanel())
        navigation->SetToggleState(type, true);
}

template <typename Panel>
void Open(const Ref<Panel>& panel) {
    if (panel)
        panel->Show();
}

} // namespace

void CollectionItem::Describe(Description<CollectionItem>& description) {
    using Self = CollectionItem;
    description.Fields<&Self::collectionItemType, &Self::collectionItemInteractionType,
                       &Self::collectionItemNameInDatabase, &Self::modelContainer, &Self::meshRenderer,
                       &Self::disabledObjectOnCollectionItemActivation>();
}

void CollectionItem::OnCreated() {
    modelContainer->SetActive(false);
}

void CollectionItem::SetCollectionItemState(bool state) {
    modelContainer->SetActive(state);
    if (!state) {
        if (collectionItemData)
            AssetLoader::Release(collectionItemData);
        collectionItemData = nullptr;
        return;
    }
    if (disabledObjectOnCollectionItemActivation)
        disabledObjectOnCollectionItemActivation->SetActive(false);
    Setup();
}

void CollectionItem::Setup() {
    if (!IsDynamic() || collectionItemData)
        return;
    const std::string path = "Scene Collection Items/" + collectionItemNameInDatabase;
    collectionItemData =
        AssetLoader::LoadAsset<SceneCollectionItemData>(path, AssetLoader::FileExtension::DataAsset);
    if (!collectionItemData) {
        Log::Error("Cant find table collection item data with name: " + collectionItemNameInDatabase);
        return;
    }
    meshRenderer->SetMeshPath(collectionItemData->mesh);
    meshRenderer->SetPicturePath(collectionItemData->picture);
    meshRenderer->SetColor(collectionItemData->color);
}

void CollectionItem::OnCollectionItemClick() {
    using Type = CollectionItemInteractionType;
    if (!modelContainer->IsActive())
        return;
    const Ref<Panels> panels = Panels::Instance();
    switch (collectionItemInteractionType) {
    case Type::Inspect:
        if (const Ref<EscapeMenuPanel> menu = panels->EscapeMenuPanel())
            menu->OnCollectionsClick(collectionItemNameInDatabase);
        return;
    case Type::NewsPanel:
        return OpenSidePanel(NavigationToggleType::News);
    case Type::CodexPanel:
        return OpenSidePanel(NavigationToggleType::Codex);
    case Type::ConnectionsPanel:
        return OpenSidePanel(NavigationToggleType::Connections);
    case Type::OverviewPanel:
        return OpenSidePanel(NavigationToggleType::Overview);
    case Type::JournalPanel:
        return OpenSidePanel(NavigationToggleType::Journal);
    case Type::EscapeMenuPanel:
        return Open(panels->EscapeMenuPanel());
    case Type::CountryDetailsPanel:
        if (CountryDetailsPanel::HasCountry())
            Open(panels->CountryDetailsPanel());
        return;
    case Type::CharacterDetailsPanel:
        return Open(panels->CharacterDetailsPanel());
    }
}
