#include "map/MapFixture.h"
#include "map/panels/TokenInformationPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/TokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/journal/JournalPanel.h"
#include "ui/menus/options/OptionsManager.h"

namespace {

class TokenInformationTest : public MapFixture {
protected:
    void SetUp() override { Enter(); }

    static TokenInformationPanel& Page() { return *Panels::Instance()->TokenInformationPanel(); }
    static Ref<TokenStatusEffectData> Strike() {
        return ArticyDataManager::Find<TokenStatusEffectData>("Kastmoor_Status_Strike");
    }
};

} // namespace

TEST_F(TokenInformationTest, APageLeadsToTheNextAndOnlyItsCloseButtonHasSeenAll) {
    ArticyLuaHelper::Run(
        "AddTokenStatusImmediately(\"Kastmoor_City_Merrowick\", \"Kastmoor_Status_Strike\")");
    const Ref<TokenData> merrowick = FindToken("City_Merrowick")->GetTokenData();
    EXPECT_TRUE(merrowick->HasNewStatusEffect());
    game->Click("Merrowick");
    game->Click("Open City Information");
    game->Expect("3rd");
    game->Expect("Sailors' Chapel");
    EXPECT_FALSE(merrowick->HasNewStatusEffect());
    EXPECT_TRUE(Strike()->IsNotificationActive());

    game->Click("Others/Next");
    game->Expect("0.31 Billion KD"); // Qoll's
    game->Click("Others/Previous");
    game->Expect("0.14 Billion KD");
    Page().Hide();
    EXPECT_TRUE(Strike()->IsNotificationActive());
    Page().Setup(merrowick);
    Page().OnCloseButtonClick();
    EXPECT_FALSE(Strike()->IsNotificationActive());
}

TEST_F(TokenInformationTest, EveryTownIsReadFromItsTop) {
    Managers::Instance()->OptionsManager()->SetFontSize(1.5f);
    Managers::Instance()->OptionsManager()->SetUIScale(10.0f);
    Page().Setup(FindToken("City_Merrowick")->GetTokenData());
    game->Wait(1.0);
    ScrollView& view = *Page().Object().GetInChildren<ScrollView>().front();
    view.SetVerticalPosition(0.0f);
    ASSERT_LT(view.VerticalPosition(), 0.1f);
    game->Click("Others/Next");
    game->Wait(0.5);
    EXPECT_GT(view.VerticalPosition(), 0.99f);
}

TEST_F(TokenInformationTest, ANoteOpensThePage) {
    Panels::Instance()->NotificationPanel()->GoToTokenOpenInfoPanel("Kastmoor_Country_Qdn");
    game->Expect("Overwhelming");
    EXPECT_TRUE(Page().IsShowing());
}

TEST_F(TokenInformationTest, AThingOnTheMapOpensItsPanel) {
    game->Click("Things/Notebook", Control::MouseRight); // drags
    game->Wait(1.0);
    EXPECT_FALSE(Panels::Instance()->JournalPanel()->IsShowing());
    game->Click("Things/Notebook");
    game->Wait(1.0);
    EXPECT_TRUE(Panels::Instance()->JournalPanel()->IsShowing());
}
