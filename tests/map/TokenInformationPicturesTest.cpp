#include "map/MapFixture.h"
#include "map/panels/TokenInformationPanel.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"

namespace {

class TokenInformationPictures : public MapFixture {
protected:
    void KeepPage(const std::string& name, const Ref<TokenData>& token) {
        Panels::Instance()->NotificationPanel()->ShowNotification(
            {"Collection Item Unlocked", "Penknife with a Broken Blade", "loadable/Icons/journal.png", {}});
        Panels::Instance()->TokenInformationPanel()->Setup(token);
        game->Wait(1.5);
        if (!token->TokenStatusEffects().empty())
            game->Hover("Effects/" + token->TokenStatusEffects().front());
        game->Wait(0.5);
        Keep("page " + name);
    }

    // More than any story has on it at once.
    static Ref<TokenData> MakeFullCity() {
        const Ref<CityTokenData> city = RefCast<CityTokenData>(FindToken("City_Qoll")->GetTokenData());
        city->SetTokenStatusEffects(
            {"Kastmoor_Status_Wages", "Kastmoor_Status_Strike", "Kastmoor_Status_Soldiers",
             "Kastmoor_Status_Cold", "Kastmoor_Status_Mills", "Kastmoor_Status_Light",
             "Kastmoor_Status_OddDays", "Kastmoor_Works_Rails", "Kastmoor_Works_Battery"});
        city->ethnicityProperties.ethnicityDatas.push_back({"Travellers, since the last census", 0.03});
        city->ethnicityProperties.ethnicityDatas.push_back({"Clerks", 0.04});
        return city;
    }

    static Ref<TokenData> MakeLongCountry() {
        const Ref<CountryTokenData> country =
            RefCast<CountryTokenData>(FindToken("Country_Vexla")->GetTokenData());
        country->SetTokenStatusEffects({"Kastmoor_Status_OddDays", "Kastmoor_Status_Light"});
        country->SetPresident("Duke Albrecht, or his brother");
        country->SetGovernment("Republic, from April to October");
        country->SetCapital("Orsund-on-Orse");
        country->SetLanguage("Orsish, in writing; otherwise nodding");
        return country;
    }
};

} // namespace

// Draws the fullest pages at the sizes that matter, for those who change them:
//   VELMARCH_SHOTS=/tmp build/debug/velmarch_tests --gtest_filter='TokenInformationPictures*'
TEST_F(TokenInformationPictures, ThePagesAreDrawn) {
    Draw({{1920, 1080}, {1280, 720}, {2560, 1440}, {2400, 1080}, {1334, 750}}, [this] {
        KeepPage("city", MakeFullCity());
        KeepPage("country", MakeLongCountry());
        KeepPage("event", FindToken("Event_Ship")->GetTokenData());
    });
}
