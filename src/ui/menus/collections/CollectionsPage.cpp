#include "ui/menus/collections/CollectionsPage.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "narrative/records/reading/DLCCollectionItemData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/focus/ScrollRectElementSnapHelper.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/menus/collections/CollectionsItemDetailsPage.h"
#include "ui/menus/collections/InspectRoom.h"
#include "ui/menus/collections/TemplateCollectionsItem.h"
#include "util/DateTimeFormats.h"

#include <algorithm>

static const ComponentClass<CollectionsPage> registration;

namespace {

// A story may show a thing without having handed it over.
void UnlockShowingItems() {
    for (const Ref<CollectionItemData>& item : ArticyDataManager::CollectionItemData()) {
        if (!item->IsShowing() || item->IsUnlocked())
            continue;
        item->SetIsUnlocked(true);
        if (item->ObtainedDate().empty())
            item->SetObtainedDate(
                DateTimeFormats::Format(Time::Local(), DateTimeFormats::CollectionItemObtainedDateFormat));
    }
}

bool IsOffered(const StoryPackData& storyPack) {
    return storyPack.nameInDatabase == "StoryPack_Main" || storyPack.IsPlayable() || storyPack.IsFinished();
}

} // namespace

void CollectionsPage::Describe(Description<CollectionsPage>& description) {
    using Self = CollectionsPage;
    description
        .Fields<&Self::storyPackCarousel, &Self::collectionItemsScrollRect, &Self::templateCollectionItem,
                &Self::collectionsItemContainer, &Self::details, &Self::inspectRoom>();
}

void CollectionsPage::OnCreated() {
    storyPackCarousel->RegisterToOnCarouselChanged(this, &CollectionsPage::OnCarouselValueChanged);
}

void CollectionsPage::Open() {
    Setup();
    SelectCollectionItem("");
}

void CollectionsPage::Close() {
    scrolling.Stop();
}

// There are two places: either button leads to the other one.
bool CollectionsPage::CycleContent(int /*by*/) {
    Selectable* chosen = inspectRoom->Neighbour(Direction::Left);
    (inspectRoom->IsSelected() && chosen ? *chosen : *inspectRoom).Select();
    return true;
}

void CollectionsPage::Setup() {
    choices.clear();
    std::vector<std::string> names{"All Story Packs"};
    for (const Ref<StoryPackData>& storyPack : ArticyDataManager::StoryPackData())
        if (IsOffered(*storyPack)) {
            choices.push_back(storyPack);
            names.push_back(storyPack->storyPackProperties.countryName);
        }
    storyPackCarousel->Setup(std::move(names));
    Build(nullptr);
}

void CollectionsPage::Setup(const Ref<StoryPackData>& storyPack) {
    Build(storyPack);
}

void CollectionsPage::OnCarouselValueChanged(int index) {
    Build(index > 0 ? choices.at(static_cast<std::size_t>(index) - 1) : nullptr);
    SelectCollectionItem("");
}

// What is unlocked comes first, as it stood when the page was opened.
void CollectionsPage::Build(const Ref<StoryPackData>& storyPack) {
    for (const Ref<TemplateCollectionsItem>& tile : instantiatedCollectionItems)
        tile->Object().Destroy();
    instantiatedCollectionItems.clear();
    details->Hide();

    std::vector<Ref<CollectionItemData>> items;
    for (const Ref<CollectionItemData>& item : ArticyDataManager::CollectionItemData())
        if (!storyPack || item->collectionItemProperties.assignedStoryPack == storyPack->nameInDatabase)
            items.push_back(item);
    std::ranges::stable_partition(items, [](const auto& item) { return item->IsUnlocked(); });
    UnlockShowingItems();
    for (const Ref<DLCCollectionItemData>& item : ArticyDataManager::DlcCollectionItemData())
        AddTile(item);
    for (const Ref<CollectionItemData>& item : items)
        AddTile(item);
}

template <typename Record>
void CollectionsPage::AddTile(const Ref<Record>& record) {
    SceneObject& object = templateCollectionItem->Object().Copy(collectionsItemContainer.Get());
    object.SetActive(true);
    const Ref<TemplateCollectionsItem> tile = object.Get<TemplateCollectionsItem>();
    const Ref<Toggle> wayBack = object.Get<Toggle>();
    tile->Setup(CollectedItem::Of(record), [this, wayBack](const CollectedItem& item) {
        details->ShowCollectionItem(item);
        inspectRoom->SetNeighbour(Direction::Left, wayBack);
    });
    instantiatedCollectionItems.push_back(tile);
}

void CollectionsPage::SelectCollectionItem(const std::string& nameInDatabase) {
    const auto wanted = std::ranges::find_if(instantiatedCollectionItems, [&](const auto& tile) {
        return nameInDatabase.empty() || tile->GetCollectionItemNameInDatabase() == nameInDatabase;
    });
    if (wanted == instantiatedCollectionItems.end())
        return;
    (*wanted)->SetToggleState(true);
    if (!nameInDatabase.empty())
        scrolling = ScrollTo(*wanted);
}

Sequence CollectionsPage::ScrollTo(Ref<TemplateCollectionsItem> tile) {
    co_await NextFrame();
    if (tile)
        ScrollRectElementSnapHelper::SnapToSelectedElementCentered(*collectionItemsScrollRect,
                                                                   RectTransform::Of(tile->Object()));
}
