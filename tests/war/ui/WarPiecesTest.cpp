#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/framework/panels/Panels.h"
#include "ui/framework/texts/HoverNote.h"
#include "war/WarConfiguration.h"
#include "war/WarFixture.h"
#include "war/battles/WarBattleManager.h"
#include "war/operations/WarObjectiveManager.h"
#include "war/tiles/WarTileManager.h"
#include "war/ui/ContextualEffects.h"
#include "war/ui/TemplateBattle.h"
#include "war/ui/TemplateTileStatusEffect.h"
#include "war/ui/TemplateTokenStatusEffect.h"
#include "war/ui/TemplateWarMark.h"
#include "war/ui/WarFloatingTextPanel.h"
#include "war/ui/WarTileStatusEffectsPanel.h"
#include "war/ui/WarTokenUnitStatsPanel.h"
#include "war/units/UnitActions.h"

#include <algorithm>
#include <set>

namespace {

using Effect = WarTokenStatusEffectType;

// All that stands over the map, on the shipped operation.
class WarPiecesTest : public WarFixture {
protected:
    void SetUp() override {
        WarFixture::SetUp();
        pieces = &SceneFile::BuildText(
            R"(<Object name="Pieces"> <Include file="panels/War Map Pieces.xml"/> </Object>)", "pieces");
        pieces->Awaken();
        Panels::Instance()->AcquireReferences();
        BeginFirstPhase();
        Step(2);
    }

    // The texts below all objects of that path, from the top: "Battles/Cards".
    std::vector<std::string> TextsOf(const std::string& path) const {
        std::vector<std::string> texts;
        for (const Text* text : pieces->Find("War Map Pieces/" + path)->GetInChildren<Text>())
            if (text->Object().IsActiveInTree() && !text->GetText().empty())
                texts.push_back(text->VisibleText());
        return texts;
    }
    // The titles of the notes there, which only open over their icons.
    std::vector<std::string> MarksOf(const std::string& path) const {
        std::vector<std::string> titles;
        for (const TemplateWarMark* mark :
             pieces->Find("War Map Pieces/" + path)->GetInChildren<TemplateWarMark>())
            if (mark->Object().IsActiveInTree())
                titles.push_back(mark->Object().Find("Note/Title")->Get<Text>()->GetText());
        return titles;
    }

    static Ref<WarBattle> Fight(const std::string& attacker, const std::string& from,
                                const std::string& defender, const std::string& at) {
        Clear();
        const Ref<WarToken> one = Place(attacker, from);
        const Ref<WarToken> other = Place(defender, at);
        Managers::Instance()->WarBattleManager()->StartBattle(one, other, false);
        return one->GetCurrentBattle();
    }

    SceneObject* pieces = nullptr;
};

using Strings = std::vector<std::string>;

} // namespace

// --- battles

TEST_F(WarPiecesTest, TheCardTellsHowTheNextTurnEnds) {
    struct Case {
        const char *attacker, *from, *defender, *at;
        Effect effect; // on the attacker
        Strings texts; // our side first
        float slider;
    };
    const Case cases[] = {
        {"Army_Tanks",
         "Stenna Fields",
         "Kastmoor_Infantry",
         "Mill Hill",
         Effect::MovementLocked,
         {"7", "-3", "6", " 6", " 3"},
         10.0f},
        {"Army_Infantry",
         "Stenna Fields",
         "Kastmoor_Infantry",
         "Mill Hill",
         Effect::DecreasedAttack,
         {"6", "-1", "6", " 2", " 3"},
         5.0f},
        {"Kastmoor_Tanks",
         "Mill Hill",
         "Army_Infantry",
         "Stenna Fields",
         Effect::MovementLocked,
         {"6", "-3", "7", " 3", " 6"},
         3.0f},
        {"Kastmoor_Tanks",
         "Mill Hill",
         "Army_Infantry",
         "Stenna Fields",
         Effect::Bombed,
         {"6", "-3", "7", " 3", " 0"},
         9.0f},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(std::string(each.attacker) + " attacks " + each.at);
        const Ref<WarBattle> battle = Fight(each.attacker, each.from, each.defender, each.at);
        battle->attacker->AddTokenStatusEffect(each.effect);
        Step();
        EXPECT_EQ(TextsOf("Battles/Cards"), each.texts);
        EXPECT_EQ(pieces->GetInChildren<Slider>().back()->Value(), each.slider);
        Managers::Instance()->WarBattleManager()->EndBattle(battle);
        EXPECT_TRUE(TextsOf("Battles/Cards").empty());
    }
}

// A second strike brings no new effect, and the card kept its number.
TEST_F(WarPiecesTest, EachAirStrikeShowsOnTheCard) {
    const Ref<WarBattle> battle = Fight("Army_Tanks", "Stenna Fields", "Kastmoor_Infantry", "Mill Hill");
    for (const char* left : {"5", "4"}) {
        UnitActions::Bomb(*battle->defender);
        Step();
        EXPECT_EQ(TextsOf("Battles/Cards").at(2), left);
    }
}

TEST_F(WarPiecesTest, SupportersStandOverTheirUnitsUntilTheBattleEnds) {
    const Ref<WarBattle> battle = Fight("Army_Tanks", "Stenna Fields", "Kastmoor_Infantry", "Mill Hill");
    WarBattleManager& battles = *Managers::Instance()->WarBattleManager();
    battles.Support(battle, Place("Kastmoor_Infantry", "Junction"), false, false);
    battles.Support(battle, Place("Army_Infantry", "West Cliffs"), true, false);
    Step();
    EXPECT_EQ(TextsOf("Battles/Supporters"), (Strings{"+2", "+2"}));
    EXPECT_EQ(TextsOf("Battles/Cards").back(), " 5"); // 3 and the help of one
    battles.EndBattle(battle);
    EXPECT_TRUE(TextsOf("Battles/Supporters").empty());
}

// --- plates

TEST_F(WarPiecesTest, APlateMarksTheTileOnWhichItsUnitStands) {
    Clear();
    const Ref<WarToken> enemy = Place("Kastmoor_Infantry", "Mill Hill");
    Units().ShowArrival(); // with a plate
    Panels::Instance()->WarTokenUnitStatsPanel()->Show(enemy);
    Step();
    EXPECT_TRUE(Tile("Mill Hill")->isShowingUnitStats);
    UnitActions::Move(*enemy, Tile("Junction"), false, TokenAnimationType::Move);
    Step();
    EXPECT_FALSE(Tile("Mill Hill")->isShowingUnitStats) << "the next enemy there would look like a target";
    EXPECT_TRUE(Tile("Junction")->isShowingUnitStats);
    enemy->Kill(true);
    Step();
    EXPECT_FALSE(Tile("Junction")->isShowingUnitStats);
}

TEST_F(WarPiecesTest, ARefreshedPlateStays) {
    Clear();
    const Ref<WarToken> unit = Place("Army_Infantry", "Mill Hill");
    Units().ShowArrival();
    Panels::Instance()->WarTokenUnitStatsPanel()->Show(unit);
    Step(2);
    unit->TakeDamage(2);
    Units().ShowArrival();
    Step(2);
    EXPECT_TRUE(Tile("Mill Hill")->isShowingUnitStats);
    EXPECT_EQ(TextsOf("Unit Stats"), (Strings{"4", "3", "4", "2"}));
}

// --- icons

TEST_F(WarPiecesTest, ATileTellsWhatIsSpecialAboutItInOneOrder) {
    const Ref<WarTile> pass = Tile("Grey Pass");
    pass->GetCurrentToken()->Kill(false);
    Units().CreateWarToken({.startingTileName = "Grey Pass",
                            .unitType = WarConfiguration::Instance()->FindUnitType("City_Merrowick"),
                            .allegiance = WarAllegiance::Enemy});
    pass->ChangeWarTileSupplyLineConnectionBrokenStat(true);
    pass->ChangeWarTileAntiAirStat(true);
    Step();
    const auto titlesOn = [](const Ref<WarTile>& tile) {
        Strings titles;
        for (const WarMark& mark :
             Panels::Instance()->WarTileStatusEffectsPanel()->GetTileStatusEffects(*tile))
            titles.push_back(mark.name);
        return titles;
    };
    EXPECT_EQ(titlesOn(pass), (Strings{"Town", "Mountains", "Enemy flak", "Fort", "Line cut"}));
    EXPECT_EQ(titlesOn(Tile("Gull Rocks")), Strings{"Enemy battery"})
        << "it fires although nobody lies there";
    const auto rows = Scenes::FindAll<TemplateTileStatusEffect>();
    EXPECT_EQ(std::ranges::count_if(rows, [&](auto* row) { return row->GetWarTile() == pass; }), 1);
}

TEST_F(WarPiecesTest, ATakenTileTellsWhoseFlakItHas) {
    const auto countOurFlak = [this] { return std::ranges::count(MarksOf("Tile Effects"), "Our flak"); };
    EXPECT_EQ(countOurFlak(), 0);
    Tile("Airfield")->SetTileAllegiance(WarAllegiance::Player, true);
    EXPECT_EQ(countOurFlak(), 1);
}

TEST_F(WarPiecesTest, EffectsOfUnitsComeAndGoOneByOne) {
    Clear();
    const Ref<WarToken> unit = Place("Army_Infantry", "Mill Hill");
    unit->RemoveAllTokenStatusEffect();
    for (const Effect effect : {Effect::Fortify, Effect::Bombed, Effect::Fortify})
        unit->AddTokenStatusEffect(effect);
    Step(3);
    EXPECT_EQ(MarksOf("Unit Effects"), (Strings{"Dug in", "Bombed"}));
    unit->RemoveTokenStatusEffect(Effect::Fortify);
    Step(3);
    EXPECT_EQ(MarksOf("Unit Effects"), Strings{"Bombed"});
    unit->RemoveTokenStatusEffect(Effect::Bombed);
    Step(3);
    EXPECT_EQ(MarksOf("Unit Effects"), Strings{});
    unit->AddTokenStatusEffect(Effect::Bombed);
    Step(3);
    unit->Kill(true);
    Step(3);
    EXPECT_EQ(MarksOf("Unit Effects"), Strings{});
}

// Icons are used again: the note that was open over one must not open with the next.
TEST_F(WarPiecesTest, AnIconThatComesBackHasItsNoteClosed) {
    Clear();
    const Ref<WarToken> unit = Place("Army_Infantry", "Mill Hill");
    unit->RemoveAllTokenStatusEffect();
    Wait(0.5);
    const auto shownNotes = [&] {
        return std::ranges::count_if(
            pieces->Find("War Map Pieces/Unit Effects")->GetInChildren<TemplateWarMark>(),
            [](const TemplateWarMark* mark) { return mark->Object().Find("Note")->IsActiveInTree(); });
    };
    unit->AddTokenStatusEffect(Effect::Bombed);
    Step();
    for (HoverNote* note : pieces->Find("War Map Pieces/Unit Effects")->GetInChildren<HoverNote>())
        if (note->Object().IsActiveInTree())
            note->OnPointerEnter({.movement = {1.0f, 0.0f}});
    EXPECT_EQ(shownNotes(), 1);
    unit->RemoveTokenStatusEffect(Effect::Bombed);
    Step();
    unit->AddTokenStatusEffect(Effect::Fortify);
    Step();
    EXPECT_EQ(MarksOf("Unit Effects"), Strings{"Dug in"});
    EXPECT_EQ(shownNotes(), 0);
}

// --- objectives

TEST_F(WarPiecesTest, ObjectivesOfOneTileAreRemovedOneByOne) {
    WarObjectiveManager& objectives = *Managers::Instance()->WarObjectiveManager();
    EXPECT_EQ(MarksOf("Objectives"), Strings{"Capture Merrowick"});
    objectives.StartObjective("Junction");
    objectives.StartObjective("Pass");
    EXPECT_EQ(MarksOf("Objectives"),
              (Strings{"Capture Merrowick", "Take the Junction", "Cross the Grey Teeth"}));
    Tile("Junction")->SetTileAllegiance(WarAllegiance::Player, true);
    EXPECT_EQ(MarksOf("Objectives"), (Strings{"Capture Merrowick", "Cross the Grey Teeth"}));
    const Ref<WarToken> city = UnitOn("Merrowick");
    city->SetTokenAllegiance(WarAllegiance::Player);
    Tile("Merrowick")->SetTileAllegiance(WarAllegiance::Player, true);
    EXPECT_EQ(MarksOf("Objectives"), Strings{"Cross the Grey Teeth"});
}

// Units are made anew for every phase: marks of old ones named cities that were taken long ago.
TEST_F(WarPiecesTest, ARestartMarksEachObjectiveOnce) {
    War().RestartWarFragment();
    StepUntil([] { return War().IsSetupFinished(); });
    EXPECT_EQ(MarksOf("Objectives"), Strings{"Capture Merrowick"});
}

// --- words

TEST_F(WarPiecesTest, WordsThatBeginTogetherStandAboveEachOther) {
    Clear();
    const Ref<WarToken> unit = Place("Army_Infantry", "Mill Hill");
    Wait(1.7); // those of its arrival are over
    const Ref<WarFloatingTextPanel> texts = Panels::Instance()->WarFloatingTextPanel();
    texts->Setup(unit, -3);
    texts->Setup(unit, 1);
    texts->Setup(unit, "Fleeing!", WarFloatingTextPanel::StatColor::Negative);
    Step(2);
    EXPECT_EQ(TextsOf("Floating Texts"), (Strings{"-3", "+1", "Fleeing!"}));
    std::set<float> heights;
    for (const SceneObject* text : pieces->Find("War Map Pieces/Floating Texts")->Children())
        if (text->IsActive())
            heights.insert(text->Get<RectTransform>()->Pivot().y);
    EXPECT_EQ(heights.size(), 3u);
    Wait(1.7);
    EXPECT_TRUE(TextsOf("Floating Texts").empty());
    War().EnterPhase(War().GetWarFragment(), War().GetOperation(), 1); // it is being set up
    texts->Setup(unit, 1);
    Step();
    EXPECT_TRUE(TextsOf("Floating Texts").empty());
}

// --- the hover card

TEST_F(WarPiecesTest, TheHoverCardTellsWhatActsOnAUnit) {
    using Lines = std::vector<std::pair<std::string, std::string>>;
    const auto linesOf = [](const Ref<WarToken>& unit) {
        Lines lines;
        for (const auto& [name, description] : ContextualEffects::Of(*unit))
            lines.emplace_back(name, description);
        return lines;
    };
    const std::string defence = R"(<sprite name="defence">)";
    const std::string attack = R"(<sprite name="attack">)";
    const std::string perTurn = R"(<sprite name="organization"> per turn)";
    const Ref<WarToken> city = UnitOn("Stenna");
    city->SetSuppliedState(true);
    EXPECT_EQ(linesOf(city), (Lines{{"Supplied", "+7 " + defence + "\n+1 " + perTurn}}));
    city->AddTokenStatusEffect(Effect::Bombed);
    EXPECT_EQ(linesOf(city)[0], (Lines::value_type{"Supplied", "+1 " + perTurn}));
    EXPECT_EQ(linesOf(city)[1].first, "Bombed");

    // Supply heals nobody who fights.
    city->RemoveTokenStatusEffect(Effect::Bombed);
    Clear();
    Managers::Instance()->WarBattleManager()->StartBattle(Place("Kastmoor_Infantry", "Stenna Fields"), city,
                                                          false);
    EXPECT_EQ(linesOf(city), (Lines{{"Supplied", "+7 " + defence}}));
    const Ref<WarBattle> battle = Fight("Army_Tanks", "Lantern Head", "Kastmoor_Rifles", "Lower Teeth");
    battle->attacker->SetSuppliedState(true);
    EXPECT_EQ(linesOf(battle->attacker), (Lines{{"Mountain Crossing", "-2 " + attack}}));
    battle->defender->SetSuppliedState(false);
    EXPECT_EQ(linesOf(battle->defender), (Lines{{"Mountain", "+1 " + defence}}));
}
