#include "narrative/ArticyDataManager.h"
#include "narrative/records/reading/CollectionItemData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/graphics/MeshRenderer.h"
#include "startup/GameFixture.h"
#include "ui/menus/collections/CollectionItemManager.h"

namespace {

class CollectionItemsTest : public GameFixture {
protected:
    void SetUp() override { StartInKastmoor(); }
    static CollectionItemManager& Items() { return *Managers::Instance()->CollectionItemManager(); }
    static CollectionItemData& Item(const std::string& name) {
        return *ArticyDataManager::Find<CollectionItemData>(name);
    }
    static SceneObject& Model(const std::string& name) {
        return *Scenes::Find("Kastmoor/Collection/" + name + "/Model");
    }
};

} // namespace

TEST_F(CollectionItemsTest, OneOfAGroupShowsAndAllStayFound) {
    ArticyLuaHelper::Run("EnableCollectionItem(\"Cup\"); EnableCollectionItem(\"Bucket\")");
    EXPECT_FALSE(Item("Cup").IsShowing());
    EXPECT_TRUE(Item("Bucket").IsShowing());
    EXPECT_EQ(Items().GetUnlockedCollectionItemsCount("StoryPack_Main"), 2);

    // It was found before: the date is that of the first time.
    const std::string found = Item("Cup").ObtainedDate();
    EXPECT_FALSE(found.empty());
    Wait(120.0);
    ArticyLuaHelper::Run("EnableCollectionItem(\"Cup\")");
    EXPECT_TRUE(Item("Cup").IsShowing());
    EXPECT_EQ(Item("Cup").ObtainedDate(), found);
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}

TEST_F(CollectionItemsTest, WhatWasFoundLiesOnTheMap) {
    Items().Setup();
    EXPECT_TRUE(Model("Bell").IsActive()); // nobody has to find it
    EXPECT_FALSE(Model("Cup").IsActive());
    Items().EnableCollectionItem("Cup");
    EXPECT_FALSE(Model("Cup").IsActive()); // not in the middle of a story fragment
    Items().Setup();
    EXPECT_TRUE(Model("Cup").IsActive());
    EXPECT_TRUE(Model("Cup").Get<MeshRenderer>()->GetMesh());
}
