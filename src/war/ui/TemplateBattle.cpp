#include "war/ui/TemplateBattle.h"

#include "platform/graphics/Camera.h"
#include "platform/scene/Description.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/Image.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "util/SContentCreator.h"
#include "war/battles/BattleRules.h"
#include "war/battles/WarBattle.h"
#include "war/ui/MapEdge.h"
#include "war/ui/TemplateBattleTokenStat.h"
#include "war/ui/WarNumber.h"
#include "war/units/WarToken.h"

#include <algorithm>

static const ComponentClass<TemplateBattle> registration;

using StatType = TemplateBattleTokenStat::BattleTokenStatType;

// From under a bar, as a share of the card's width.
static constexpr float farthestAside = 0.2f;

void TemplateBattle::Describe(Description<TemplateBattle>& description) {
    using Self = TemplateBattle;
    description.Fields<&Self::battleStatusSlider, &Self::sliderLeftArrow, &Self::sliderRightArrow,
                       &Self::battleTypeImage, &Self::landBattleSprite, &Self::navalBattleSprite,
                       &Self::siegeBattleSprite, &Self::playerOrganizationText, &Self::enemyOrganizationText,
                       &Self::playerDamageText, &Self::enemyDamageText, &Self::battleStatsContainer,
                       &Self::playerStrengthText, &Self::enemyStrengthText, &Self::templateBattleTokenStat,
                       &Self::tokenStatsContainer>();
}

bool TemplateBattle::IsPast() const {
    return !currentBattle || currentBattle->isBattleOver || !currentBattle->attacker ||
           !currentBattle->defender;
}

// --- where it lies

glm::vec2 TemplateBattle::GetSize() const {
    const RectTransform& card = RectTransform::Of(Object());
    const float strengths =
        battleStatsContainer->IsActive() ? 0.0f : RectTransform::Of(*battleStatsContainer).SizeDelta().y;
    const Rectangle area = card.WorldArea();
    return {area.Width(), area.Height() + strengths * area.Width() / card.Width()};
}

void TemplateBattle::FindPlace(const std::vector<Rectangle>& otherCards) {
    side = BattleCardPlace::FindSide(*currentBattle, GetSize(), otherCards);
    RectTransform::Of(Object()).SetPivot({0.5f, BattleCardPlace::PivotFor(*side)});
}

Rectangle TemplateBattle::GetArea() const {
    return BattleCardPlace::AreaOn(*side, *currentBattle, GetSize());
}

std::optional<glm::vec3> TemplateBattle::PlaceOnMap() const {
    if (IsPast() || !side)
        return std::nullopt;
    return BattleCardPlace::PositionOn(*side, *currentBattle);
}

void TemplateBattle::HideUnderBars() {
    const std::optional<glm::vec3> place = PlaceOnMap();
    if (!place)
        return;
    const glm::vec2 middle = Camera::Main()->ToScreen(*place);
    const glm::vec2 reach((0.5f - farthestAside) * GetSize().x, 0.0f);
    const bool isHidden = MapEdge::Covers(middle - reach) || MapEdge::Covers(middle + reach);
    const bool isUnfolded = battleStatsContainer->IsActive();
    Object().Get<CanvasGroup>()->SetOpacity(isHidden && !isUnfolded ? 0.0f : 1.0f);
}

// --- what it tells

void TemplateBattle::Setup(const Ref<WarBattle>& battle) {
    if (currentBattle != battle)
        side.reset();
    currentBattle = battle;
    const bool isPlayerAttacker = battle->attacker->IsPlayers();
    const WarToken& players = isPlayerAttacker ? *battle->attacker : *battle->defender;
    const WarToken& enemys = isPlayerAttacker ? *battle->defender : *battle->attacker;
    playerOrganizationText->SetText(std::to_string(players.GetRemainingOrganization()));
    enemyOrganizationText->SetText(std::to_string(enemys.GetRemainingOrganization()));
    battleTypeImage->SetPicturePath(KindIcon());
    ShowStrength(players);
    ShowNextTurn(players);
    ShowSupporters(isPlayerAttacker);
}

const AssetPath& TemplateBattle::KindIcon() const {
    if (currentBattle->defender->IsCity())
        return siegeBattleSprite;
    const bool hasShip = currentBattle->attacker->IsNavalUnit() || currentBattle->defender->IsNavalUnit();
    return hasShip ? navalBattleSprite : landBattleSprite;
}

// Colours tell what acts on the two themselves; supporters have their own plates.
void TemplateBattle::ShowStrength(const WarToken& players) {
    const auto [attack, defence] = BattleRules::TotalsOf(*currentBattle);
    const bool isPlayerAttacker = &players == currentBattle->attacker.Get();
    const Ref<Text>& attacker = isPlayerAttacker ? playerStrengthText : enemyStrengthText;
    const Ref<Text>& defender = isPlayerAttacker ? enemyStrengthText : playerStrengthText;
    attacker->SetText(
        R"(<sprite name="attack"> )" +
        WarNumber::Colored(attack, UnitValues::ModifierOf(*currentBattle->attacker, UnitValue::Attack)));
    defender->SetText(
        R"(<sprite name="defence"> )" +
        WarNumber::Colored(defence, UnitValues::ModifierOf(*currentBattle->defender, UnitValue::Defence)));
}

void TemplateBattle::ShowNextTurn(const WarToken& players) {
    const BattleRules::Exchange next = BattleRules::ExchangeOf(*currentBattle);
    const bool isPlayerWinner = next.isAttackerWinner == (&players == currentBattle->attacker.Get());
    const std::string loss = WarNumber::WithSign(-next.damage);
    playerDamageText->SetText(isPlayerWinner ? "" : loss);
    enemyDamageText->SetText(isPlayerWinner ? loss : "");
    sliderLeftArrow->SetActive(isPlayerWinner);
    sliderRightArrow->SetActive(!isPlayerWinner);
    const auto all = static_cast<float>(currentBattle->attacker->GetRemainingOrganization() +
                                        currentBattle->defender->GetRemainingOrganization());
    const auto ours = static_cast<float>(players.GetRemainingOrganization() +
                                         (isPlayerWinner ? next.damage : -next.damage));
    battleStatusSlider->SetRange(0.0f, all);
    // At its very end the knob would lie over the loss beside it.
    battleStatusSlider->SetValueSilently(std::clamp(ours, all * 0.15f, all * 0.85f));
}

void TemplateBattle::ShowSupporters(bool isPlayerAttacker) {
    const std::size_t count =
        currentBattle->attackersSupporters.size() + currentBattle->defendersSupporters.size();
    SContentCreator::SetCount(count, *templateBattleTokenStat, *tokenStatsContainer,
                              instantiatedBattleTokenStats);
    auto plate = instantiatedBattleTokenStats.begin();
    const auto show = [&plate](const std::vector<Ref<WarToken>>& supporters, StatType type) {
        for (const Ref<WarToken>& supporter : supporters)
            (*plate++)->Setup(supporter, type);
    };
    show(isPlayerAttacker ? currentBattle->attackersSupporters : currentBattle->defendersSupporters,
         StatType::PlayerSupport);
    show(isPlayerAttacker ? currentBattle->defendersSupporters : currentBattle->attackersSupporters,
         StatType::EnemySupport);
}

void TemplateBattle::RemoveSupporters() {
    SContentCreator::RemoveAllInstances(*tokenStatsContainer, instantiatedBattleTokenStats);
}

// --- its two forms

void TemplateBattle::Show() {
    battleStatsContainer->SetActive(true);
}

void TemplateBattle::Hide() {
    battleStatsContainer->SetActive(false);
}
