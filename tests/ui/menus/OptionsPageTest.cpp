#include "ui/menus/options/OptionsPage.h"
#include "core/GameManager.h"
#include "platform/graphics/Window.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"
#include "support/TestGame.h"
#include "ui/framework/panels/Panels.h"
#include "ui/menus/CarouselComponent.h"
#include "ui/menus/MainMenuPanel.h"
#include "ui/menus/options/OptionsManager.h"
#include "util/Managers.h"

#include <gtest/gtest.h>

namespace {

using FontType = OptionsManager::FontTypeState;

// The options as the title page shows them.
class OptionsPageTest : public testing::Test {
protected:
    OptionsPageTest() {
        ShowDisplay({{1280, 720}, {1920, 1080}});
        game.Load("scenes/Main Menu.xml");
        game.WaitUntil([] { return GameManager::IsReady(); }, "the menu to be ready");
        game.Click("Options");
        game.Wait(0.5);
    }
    ~OptionsPageTest() override { Window::OverrideDisplay(std::nullopt); }
    void TearDown() override { EXPECT_EQ(game.Log().Errors(), std::vector<std::string>()); }

    static void ShowDisplay(std::vector<glm::ivec2> sizes) {
        Window::OverrideDisplay(Window::Display{std::move(sizes), [](glm::ivec2, Window::Mode) {}});
    }
    static OptionsManager& Options() { return *Managers::Instance()->OptionsManager(); }
    static SceneObject& Page() {
        return Panels::Instance()->MainMenuPanel()->Object().GetInChildren<OptionsPage>().front()->Object();
    }
    static CarouselComponent& Choice(const std::string& group, const std::string& name) {
        return *Page()
                    .Find("Scroll View/List/" + group + "/Rows/" + name + "/Control/Carousel")
                    ->Get<CarouselComponent>();
    }
    static std::string ChosenIn(const CarouselComponent& choice) {
        return choice.Object().GetInChildren<Text>().front()->GetText();
    }
    static bool CanApply() { return Page().Find("Buttons/Apply")->Get<Button>()->IsInteractable(); }
    void Apply(const std::string& answer) {
        game.Click("Apply");
        game.Wait(0.5);
        game.Click(answer);
        game.Wait(0.5);
    }

    TestGame game;
};

} // namespace

// It was still scrolled to where it had been left.
TEST_F(OptionsPageTest, OpensAtItsTop) {
    ScrollView& view = *Page().Find("Scroll View")->Get<ScrollView>();
    game.Hover("Music");
    game.Scroll(-3.0f);
    ASSERT_LT(view.VerticalPosition(), 0.9f);
    game.Click("Header/Back");
    game.Wait(0.5);
    game.Click("Options");
    game.Wait(0.5);
    EXPECT_FLOAT_EQ(view.VerticalPosition(), 1.0f);
}

// The first entry took the focus, and the list went back to it.
TEST_F(OptionsPageTest, AGamepadTakenUpFindsTheListWhereItWas) {
    game.Hover("Music");
    game.Scroll(-20.0f);
    game.Wait(0.5);
    game.Pad("south");
    game.Wait(0.5);
    game.Expect("Frame rate");
}

TEST_F(OptionsPageTest, ChangesWaitForTheAnswer) {
    EXPECT_FALSE(CanApply());
    CarouselComponent& font = Choice("Reading", "Font");
    font.IncrementIndex(-1);
    EXPECT_EQ(Options().FontType(), FontType::Default);
    Apply("No");
    EXPECT_EQ(font.GetCarouselIndex(), 0);
    EXPECT_EQ(Options().FontType(), FontType::Default);
    EXPECT_FALSE(CanApply());

    font.IncrementIndex(1);
    font.IncrementIndex(1);
    Apply("Yes");
    EXPECT_EQ(Options().FontType(), FontType::Dyslexic);
    EXPECT_FALSE(CanApply());

    font.IncrementIndex(1);
    game.Click("Header/Back");
    game.Click("No"); // it asks the same
    game.Click("Options");
    EXPECT_EQ(font.GetCarouselIndex(), 2);
    EXPECT_FALSE(CanApply());

    font.IncrementIndex(1);
    font.IncrementIndex(-1);
    game.Click("Header/Back");
    game.Wait(0.5);
    EXPECT_FALSE(Panels::Instance()->IsPromptShowing()); // all is as it was
}

TEST_F(OptionsPageTest, VolumesAreHeardAtOnce) {
    game.Drag("Music/Control/Measure/Slider/Track/Handle", {-900.0f, 0.0f});
    EXPECT_EQ(Options().MusicVolume(), 0.0f);
    EXPECT_FALSE(CanApply());
}

TEST_F(OptionsPageTest, APresetMovesItsPartsAndAPartMakesItACustomOne) {
    CarouselComponent& quality = Choice("Picture", "Quality");
    CarouselComponent& textures = Choice("Picture", "Textures");
    quality.SetSelectedOption(OptionsManager::customPreset);
    EXPECT_EQ(textures.GetCarouselIndex(), 0);
    EXPECT_FALSE(CanApply());
    quality.SetSelectedOption(2);
    EXPECT_EQ(textures.GetCarouselIndex(), 1);
    textures.IncrementIndex(1);
    EXPECT_EQ(quality.GetCarouselIndex(), OptionsManager::customPreset);
    Apply("Yes");
    EXPECT_EQ(Options().GraphicsIndex(), OptionsManager::customPreset);
    EXPECT_EQ(Options().TextureQuality(), TextureQualityState::Low);
    EXPECT_EQ(Options().ShadowQuality(), ShadowQualityState::None);
}

// Another display once cost the player all that was chosen, and "Apply" lit up for nothing.
TEST_F(OptionsPageTest, AnotherDisplayChangesOnlyTheListOfResolutions) {
    CarouselComponent& resolution = Choice("Picture", "Resolution");
    Choice("Reading", "Font").IncrementIndex(1);
    resolution.IncrementIndex(1);
    EXPECT_EQ(ChosenIn(resolution), "1280 x 720");
    ShowDisplay({{1280, 720}, {1920, 1080}, {2560, 1440}});
    Options().SetWindowModeIndex(2);
    game.Wait(0.3);
    EXPECT_EQ(ChosenIn(resolution), "2560 x 1440");
    EXPECT_EQ(Choice("Reading", "Font").GetCarouselIndex(), 1);
    Apply("Yes");
    EXPECT_EQ(Options().FontType(), FontType::Original);
    EXPECT_EQ(Options().Resolution(), glm::ivec2(2560, 1440));
}

TEST_F(OptionsPageTest, DefaultsComeBackOnceThePlayerIsSure) {
    Choice("Reading", "Font").IncrementIndex(1);
    Apply("Yes");
    game.Click("Restore defaults");
    game.Wait(0.5);
    game.Click("Yes");
    game.Wait(0.5);
    EXPECT_EQ(Options().FontType(), FontType::Default);
    EXPECT_EQ(Choice("Reading", "Font").GetCarouselIndex(), 0);
}
