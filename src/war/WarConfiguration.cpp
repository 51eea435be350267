#include "war/WarConfiguration.h"

#include "platform/assets/Assets.h"

#include <algorithm>

Ref<WarConfiguration> WarConfiguration::instance;

void WarTileStatEffectsData::WarTileEffect::Describe(Description<WarTileEffect>& description) {
    description.Field("warUnitTypeDatas", &WarTileEffect::warUnitTypeDatas)
        .Field("attackModifier", &WarTileEffect::attackModifier)
        .Field("defenceModifier", &WarTileEffect::defenceModifier)
        .Field("landSupportModifier", &WarTileEffect::landSupportModifier)
        .Field("navalSupportModifier", &WarTileEffect::navalSupportModifier);
}

void WarTileStatEffectsData::Describe(Description<WarTileStatEffectsData>& description) {
    description.Field("effectName", &WarTileStatEffectsData::effectName)
        .Field("effects", &WarTileStatEffectsData::effects);
}

const WarTileStatEffectsData::WarTileEffect*
WarTileStatEffectsData::GetWarTileEffect(const WarUnitTypeData& unitType) const {
    for (const WarTileEffect& effect : effects)
        for (const Ref<WarUnitTypeData>& type : effect.warUnitTypeDatas)
            if (type.Get() == &unitType)
                return &effect;
    return nullptr;
}

void WarConfiguration::WarTutorialData::Describe(Description<WarTutorialData>& description) {
    description.Field("title", &WarTutorialData::title)
        .Field("text", &WarTutorialData::text)
        .Field("isNarrow", &WarTutorialData::isNarrow)
        .Field("button", &WarTutorialData::button)
        .Field("otherButton", &WarTutorialData::otherButton)
        .Field("panelCloseInstruction", &WarTutorialData::panelCloseInstruction);
}

void WarConfiguration::Describe(Description<WarConfiguration>& description) {
    using This = WarConfiguration;
    description.Field("phaseWarTurnLimit", &This::phaseWarTurnLimit)
        .Field("warActionHoldTime", &This::warActionHoldTime)
        .Field("crossingAttackPenalty", &This::crossingAttackPenalty)
        .Field("randomAttackPercentage", &This::randomAttackPercentage)
        .Field("randomDontSupportPercentage", &This::randomDontSupportPercentage)
        .Field("autoSupportPickHighestFirst", &This::autoSupportPickHighestFirst)
        .Field("fortifyDefenceModifier", &This::fortifyDefenceModifier)
        .Field("supplyDefenceModifier", &This::supplyDefenceModifier)
        .Field("fortifyHealAmount", &This::fortifyHealAmount)
        .Field("supplyHealAmount", &This::supplyHealAmount)
        .Field("coastalArtilleryDamageAmount", &This::coastalArtilleryDamageAmount)
        .Field("mountainStatEffectData", &This::mountainStatEffectData)
        .Field("fortLevel1StatEffectData", &This::fortLevel1StatEffectData)
        .Field("fortLevel2StatEffectData", &This::fortLevel2StatEffectData)
        .Field("navalBlockades", &This::navalBlockades)
        .Field("enemyReinforcementThreshold", &This::enemyReinforcementThreshold)
        .Field("enemyReinforcementNumber", &This::enemyReinforcementNumber)
        .Field("enemyParatrooperChance", &This::enemyParatrooperChance)
        .Field("reinforcementSpawnWaitTime", &This::reinforcementSpawnWaitTime)
        .Field("airStrikeUnitTypeData", &This::airStrikeUnitTypeData)
        .Field("airStrikeBaseDamage", &This::airStrikeBaseDamage)
        .Field("airSupportUnitTypeData", &This::airSupportUnitTypeData)
        .Field("airSupportBaseValue", &This::airSupportBaseValue)
        .Field("enemyAirStrikeBaseChange", &This::enemyAirStrikeBaseChange)
        .Field("startingEnemyAirStrikeChance", &This::startingEnemyAirStrikeChance)
        .Field("enemyAirStrikeChanceIncrease", &This::enemyAirStrikeChanceIncrease)
        .Field("paratrooperUnitTypeData", &This::paratrooperUnitTypeData)
        .Field("marineUnitTypeData", &This::marineUnitTypeData)
        .Field("reinforcementsUnitTypeDatas", &This::reinforcementsUnitTypeDatas)
        .Field("resistanceUnitTypeDatas", &This::resistanceUnitTypeDatas)
        .Field("tutorialData", &This::tutorialData)
        .Field("tutorialActionPointsPerTurn", &This::tutorialActionPointsPerTurn)
        .Field("warMapIntroTrackName", &This::warMapIntroTrackName)
        .Field("warMapLoopTrackName", &This::warMapLoopTrackName)
        .Field("isAnyOperationInProgressVariable", &This::isAnyOperationInProgressVariable)
        .Field("capturedCityCountVariableName", &This::capturedCityCountVariableName)
        .Field("actionPointsPerTurnVariable", &This::actionPointsPerTurnVariable)
        .Field("enemyAdditionalAirStrikeCountVariableName", &This::enemyAdditionalAirStrikeCountVariableName)
        .Field("airSupportCooldownVariableName", &This::airSupportCooldownVariableName)
        .Field("airStrikeCooldownVariableName", &This::airStrikeCooldownVariableName)
        .Field("enemyResistanceVariableName", &This::enemyResistanceVariableName)
        .Field("grandTotalTotalVariable", &This::grandTotalTotalVariable)
        .Field("grandTotalDeadVariable", &This::grandTotalDeadVariable)
        .Field("grandTotalDeployedVariable", &This::grandTotalDeployedVariable)
        .Field("grandTotalInTrainingVariable", &This::grandTotalInTrainingVariable)
        .Field("tutorialStartingDecisionNameInDatabase", &This::tutorialStartingDecisionNameInDatabase);
}

void WarConfiguration::Load() {
    instance = Assets::Load<WarConfiguration>(address);
    if (instance)
        instance->allWarUnitTypeDatas = WarUnitTypeData::All();
}

Ref<WarUnitTypeData> WarConfiguration::FindUnitType(std::string_view name) const {
    const auto found = std::ranges::find(allWarUnitTypeDatas, name, [](const Ref<WarUnitTypeData>& type) {
        return std::string_view(type->AssetName());
    });
    return found == allWarUnitTypeDatas.end() ? nullptr : *found;
}

const WarTileStatEffectsData* WarConfiguration::FortEffect(int fortLevel) const {
    if (fortLevel == 1)
        return &fortLevel1StatEffectData;
    return fortLevel == 2 ? &fortLevel2StatEffectData : nullptr;
}
