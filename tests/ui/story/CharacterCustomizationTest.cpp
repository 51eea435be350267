#include "narrative/ArticyDataManager.h"
#include "narrative/records/people/CharacterCustomizationPanelData.h"
#include "support/ScreenReader.h"
#include "ui/framework/focus/FirstSelectable.h"
#include "ui/framework/focus/NavigationHelper.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/story/CharacterCustomizationPanel.h"
#include "ui/story/OpeningFixture.h"

#include <algorithm>

namespace {

class CharacterCustomizationTest : public OpeningFixture {
protected:
    void SetUp() override {
        BeginCampaign("Spring");
        Panel().Setup(Looks());
        Wait(1.0);
    }
    static Ref<CharacterCustomizationPanelData> Looks() {
        return ArticyDataManager::CharacterCustomizationPanelsData().at(0);
    }
    static CharacterCustomizationPanel& Panel() { return *Panels::Instance()->CharacterCustomizationPanel(); }
    // Kinds of looks in their order.
    static CarouselComponent& Option(std::size_t index) {
        std::vector<CarouselComponent*> shown;
        for (auto* option : Panel().Object().GetInChildren<CarouselComponent>())
            if (option->Object().IsActiveInTree())
                shown.push_back(option);
        return *shown.at(index);
    }
};

} // namespace

TEST_F(CharacterCustomizationTest, EachChoiceCountsAtOnceAndGoesRound) {
    Expect("Somebody from Nowhere");
    Expect("Hair");
    Expect("Parted");
    Option(0).IncrementIndex(-1);
    Expect("A bun");
    Expect("Game.Hair", "2");
    Option(0).IncrementIndex(1);
    Expect("Parted");
    Expect("Game.Winks", "0");
    Option(0).IncrementIndex(1);
    Expect("Bald");
    Expect("Game.Winks", "1");
    Option(1).IncrementIndex(1);
    Expect("Game.Attire", "0");
}

TEST_F(CharacterCustomizationTest, IsDoneOnceThePlayerIsSure) {
    int finished = 0;
    Panel().RegisterToOnCharacterCustomizationFinished([&] { ++finished; });
    Option(0).IncrementIndex(1);
    Press("Done");
    Press("No");
    EXPECT_TRUE(Panel().IsShowing());
    EXPECT_FALSE(Looks()->IsDone());
    Press("Done");
    Press("Yes");
    EXPECT_FALSE(Panel().IsShowing());
    EXPECT_TRUE(Looks()->IsDone());
    EXPECT_EQ(finished, 1);
    Expect("Game.Hair", "1");
    EXPECT_EQ(GameManager::Instance()->GetGameState(), GameState::FreeLook);
}

// The photographer came again, and had forgotten everything.
TEST_F(CharacterCustomizationTest, IsDoneForWhoeverClosesTheWindowAtOnce) {
    Press("Done");
    Press("Yes", 0.0);
    EXPECT_FALSE(Looks()->IsDone());
    FrameLoop::Quit();
    while (!FrameLoop::IsQuitting())
        Step();
    EXPECT_TRUE(Looks()->IsDone());
}

// Left before the toast is over, the toast begins again another day, without another sitting.
TEST_F(CharacterCustomizationTest, IsDoneBeforeTheConversationAfterIt) {
    Looks()->characterCustomizationPanelProperties.conversationOnFinish = "Toast";
    Press("Done");
    Press("Yes");
    Expect("Somebody has brought wine.");
    EXPECT_TRUE(Looks()->IsDone());
}

// Where there is little to choose from, it often drew what showed already, as if it had done nothing.
TEST_F(CharacterCustomizationTest, ASurpriseChangesSomething) {
    for (int press = 0; press < 20; ++press) {
        const int before = Option(0).GetCarouselIndex();
        Panel().OnRandomize();
        EXPECT_NE(Option(0).GetCarouselIndex(), before);
    }
}

TEST_F(CharacterCustomizationTest, TheOnlyHairHasNoArrows) {
    const Ref<SceneObject> arrow = Option(0).Object().Find("Next Option");
    EXPECT_TRUE(arrow->IsActive());
    Option(0).Setup({"A bun"});
    EXPECT_FALSE(arrow->IsActive());
}

// It began on a background that nobody could change.
TEST_F(CharacterCustomizationTest, AGamepadBeginsWhereThereIsAChoice) {
    auto& kinds = Looks()->characterCustomizationPanelProperties.characterCustomizationTypes;
    std::ranges::reverse(kinds); // the only coat comes first
    Panel().Setup(Looks());
    const std::vector<FirstSelectable*> entries = Panel().Object().GetInChildren<FirstSelectable>();
    const Ref<FirstSelectable> first =
        NavigationHelper::GetFirstSelectable({entries.begin(), entries.end()}, nullptr);
    EXPECT_EQ(first->GetSelectable().Get(), &Option(1));
}
