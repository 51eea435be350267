#include "platform/ui/CanvasGroup.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Text.h"
#include "ui/framework/PanelsFixture.h"
#include "ui/hud/parts/FoldableSection.h"
#include "ui/hud/parts/PageStrip.h"
#include "ui/hud/parts/SearchField.h"

// The pieces that the side panels share.
class SidePartsTest : public PanelsFixture {
protected:
    SceneObject& Build(const std::string& xml) {
        return game.Build(
            R"(<Object name="Parts"> <Canvas/> <Object name="Frame"> <RectTransform size="600 800"/> <Mask/>)" +
            xml + "</Object> </Object>");
    }
    static float HeightOf(const SceneObject& parts, const std::string& name) {
        return RectTransform::Of(*parts.Find("Frame/" + name)).Height();
    }
};

// Links and controls of a page that had slid away were found by the gamepad.
TEST_F(SidePartsTest, OnlyThePageInViewIsThere) {
    SceneObject& parts = Build(R"(<Object name="Strip"> <RectTransform anchor="fill"/> <PageStrip/>
        <Object name="One"> <CanvasGroup/> <Text text="First page"/> </Object>
        <Object name="Two"> <CanvasGroup/> <Text text="Second page"/> </Object> </Object>)");
    PageStrip& strip = *parts.Find("Frame/Strip")->Get<PageStrip>();
    game.Expect("First page");
    game.ExpectNo("Second page");
    strip.GoTo(1);
    EXPECT_FALSE(parts.Find("Frame/Strip/One")->Get<CanvasGroup>()->IsInteractable());
    strip.GoTo(0);
    strip.GoTo(1); // the way back that was given up must not switch this page off
    game.Wait(1.0);
    game.Expect("Second page");
    game.ExpectNo("First page");
    EXPECT_FALSE(parts.Find("Frame/Strip/One")->IsActive());
    EXPECT_NEAR(RectTransform::Of(*parts.Find("Frame/Strip/Two")).WorldArea().low.x,
                RectTransform::Of(*parts.Find("Frame")).WorldArea().low.x, 0.5f);
}

TEST_F(SidePartsTest, ASectionIsAsHighAsWhatItHolds) {
    SceneObject& parts = Build(
        R"(<Include file="panels/parts/Foldable Section.xml"> <RectTransform anchor="fillTop" fit="height"/> </Include>
        <Object name="Row"> <RectTransform size="0 70"/> <Text text="A row"/> </Object>)");
    FoldableSection& section = *parts.Find("Frame/Section")->Get<FoldableSection>();
    SceneObject& row = *parts.Find("Frame/Row");
    row.Copy(&section.Content());
    const float closed = HeightOf(parts, "Section");
    section.SetOpen(true);
    game.Wait(1.0);
    EXPECT_EQ(HeightOf(parts, "Section"), closed + 70);
    row.Copy(&section.Content());
    EXPECT_EQ(HeightOf(parts, "Section"), closed + 140);
    game.Click("Section/Heading");
    game.Wait(1.0);
    EXPECT_EQ(HeightOf(parts, "Section"), closed);
    EXPECT_FALSE(section.Content().IsActive());
    section.SetOpenAtOnce(true);
    EXPECT_EQ(HeightOf(parts, "Section"), closed + 140);
}

TEST_F(SidePartsTest, FindsTakeTheListsPlaceWhileSomethingIsWritten) {
    SceneObject& parts = Build(R"(<Include file="panels/parts/Search Field.xml" id="search" hint="Search">
          <RectTransform anchor="fillTop" size="0 56"/> <SearchField inputField="search/field" list="list" results="finds"/> </Include>
        <Object name="List" id="list"> <RectTransform anchor="fill" margins="0 56 0 0"/> <Text text="All of them"/> </Object>
        <Object name="Finds" id="finds" active="false"> <RectTransform anchor="fill"/> <Text text="What was found"/> </Object>)");
    SearchField& search = *parts.Find("Frame/Search")->Get<SearchField>();
    std::vector<std::string> sought;
    search.onSearch.Add([&sought](const std::string& text) { sought.push_back(text); });
    game.Click("Search/Look");
    game.Type("Ab");
    game.Expect("What was found");
    game.ExpectNo("All of them");
    EXPECT_TRUE(search.IsEditing());
    game.Press("backspace");
    game.Press("backspace");
    game.Expect("All of them");
    EXPECT_EQ(sought.back(), "");

    for (const auto& [text, part] :
         {std::pair("Éva Holm", "eva"), std::pair("The Sound", "SOUND"), std::pair("Élan", "él")})
        EXPECT_TRUE(SearchField::Holds(text, part)) << part;
    EXPECT_FALSE(SearchField::Holds("Qoll", "quoll"));
}
