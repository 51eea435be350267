#include "core/GameFixture.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/FindRecord.h"
#include "narrative/records/HUDStatData.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/ui/Text.h"
#include "support/ScreenReader.h"
#include "ui/framework/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "ui/hud/StatModifiers.h"
#include "ui/hud/TemplateHUDStat.h"

namespace {

// A row of the bar bound to the treasury, and the panel that tells of its changes.
class HUDTest : public GameFixture {
protected:
    void SetUp() override {
        Start();
        Saves().CreateNewCampaign("Spring");
        Step(3);
        Enter("Kastmoor");
        SceneFile::Build("panels/Notifications.xml").Awaken();
        SceneObject& bar = SceneFile::Build("panels/HUD Bar.xml");
        bar.Awaken();
        Panels::Instance()->Initialize();
        SceneObject& copy = bar.GetInChildren<TemplateHUDStat>().front()->Object().Copy(&bar);
        row = copy.Get<TemplateHUDStat>();
        stat = FindRecord(ArticyDataManager::HUDStatData(), "Treasury");
    }
    static void Set(const char* variable, int value) { DialogueState::WriteVariable(variable, value); }
    static int Gold() { return DialogueState::ReadVariable("Game.Gold").AsInt(); }
    std::string ValueText() const { return row->GetStatTextString(*stat, row->GetCurrentValue()); }

    Ref<TemplateHUDStat> row;
    Ref<HUDStatData> stat;
};

} // namespace

// A change beyond the bounds is taken back in silence; only what remains is told, and never at the first
// sight.
TEST_F(HUDTest, ValuesStayWithinTheirBoundsAndChangesAreTold) {
    HUDStatProperties& properties = stat->hudStatProperties;
    properties.hasMaxValue = properties.hasMinValue = true;
    properties.maxValue = 10;
    row->Setup(stat);
    Panels::Instance()->NotificationPanel()->Show();
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));

    Set("Game.Gold", 12);
    row->Setup();
    EXPECT_EQ(Gold(), 10);
    Set("Game.Gold", -3);
    row->Setup();
    EXPECT_EQ(Gold(), 0);
    Panels::Instance()->NotificationPanel()->Show();
    Wait(0.5);
    EXPECT_FALSE(ScreenReader::Shows("Stat Increased"));
    EXPECT_TRUE(ScreenReader::Shows("Stat Decreased"));
    Wait(6.0);
    EXPECT_FALSE(ScreenReader::Shows("Stat Decreased"));
}

TEST_F(HUDTest, ModifiersCountWhileTheirConditionHolds) {
    row->Setup(stat);
    EXPECT_EQ(ValueText(), "10 <color=#3F6B3A>(+50)</color>");
    EXPECT_EQ(row->GetTooltipModifierTextString(*stat),
              "Per Turn:\n<color=#3F6B3A>(+50)</color> "
              "<u>Total:</u><indent=5%>\n<color=#3F6B3A>(+50)</color> Taxes</indent>");
    Set("Game.Taxes", -4);
    EXPECT_EQ(ValueText(), "10 <color=#A3341F>(-4)</color>");
    StatModifiers::AddToStats();
    EXPECT_EQ(Gold(), 6);

    Set("Game.TurnNo", 0);
    EXPECT_EQ(ValueText(), "10 <color=#5B5145>(0)</color>");
    EXPECT_EQ(row->GetTooltipModifierTextString(*stat), "");
    StatModifiers::AddToStats();
    EXPECT_EQ(Gold(), 6);
}
