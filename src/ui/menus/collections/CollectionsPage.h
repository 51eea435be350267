#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "ui/framework/panels/IMenuPage.h"

#include <string>
#include <vector>

class CarouselComponent;
class CollectionsItemDetailsPage;
class InspectRoom;
class ScrollView;
class StoryPackData;
class TemplateCollectionsItem;

// All that can be collected, a tile each; beside them the chosen one.
class CollectionsPage : public Component, public IMenuPage {
public:
    static void Describe(Description<CollectionsPage>& description);

    void Open() override;
    void Close() override;
    bool CycleContent(int by) override;

    // The things of all stories, or of one.
    void Setup();
    void Setup(const Ref<StoryPackData>& storyPack);
    // The first one for no name.
    void SelectCollectionItem(const std::string& nameInDatabase);

protected:
    void OnCreated() override;

private:
    void OnCarouselValueChanged(int index);
    void Build(const Ref<StoryPackData>& storyPack);
    template <typename Record>
    void AddTile(const Ref<Record>& record);
    Sequence ScrollTo(Ref<TemplateCollectionsItem> tile);

    Ref<CarouselComponent> storyPackCarousel;
    Ref<ScrollView> collectionItemsScrollRect;
    Ref<TemplateCollectionsItem> templateCollectionItem;
    Ref<SceneObject> collectionsItemContainer;
    Ref<CollectionsItemDetailsPage> details;
    Ref<InspectRoom> inspectRoom; // what can be selected there

    std::vector<Ref<TemplateCollectionsItem>> instantiatedCollectionItems;
    std::vector<Ref<StoryPackData>> choices; // of the carousel, without the first
    Sequence scrolling;
};
