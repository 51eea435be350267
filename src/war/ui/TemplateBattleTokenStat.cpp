#include "war/ui/TemplateBattleTokenStat.h"

#include "platform/scene/Description.h"
#include "platform/ui/Text.h"
#include "war/battles/BattleRules.h"
#include "war/units/WarToken.h"

static const ComponentClass<TemplateBattleTokenStat> registration;

void TemplateBattleTokenStat::Describe(Description<TemplateBattleTokenStat>& description) {
    description.Fields<&TemplateBattleTokenStat::statText, &TemplateBattleTokenStat::playerBackground,
                       &TemplateBattleTokenStat::enemyBackground>();
}

void TemplateBattleTokenStat::Setup(const Ref<WarToken>& unit, BattleTokenStatType type) {
    currentToken = unit;
    const Ref<WarBattle>& battle = unit->GetCurrentBattle();
    statText->SetText("+" + (battle ? std::to_string(BattleRules::SupportValueOf(*battle, *unit)) : ""));
    playerBackground->SetActive(type == BattleTokenStatType::PlayerSupport);
    enemyBackground->SetActive(type == BattleTokenStatType::EnemySupport);
}

std::optional<glm::vec3> TemplateBattleTokenStat::PlaceOnMap() const {
    return PlaceOf(currentToken);
}
