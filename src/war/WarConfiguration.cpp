#include "war/WarConfiguration.h"

#include "platform/assets/Assets.h"

#include <algorithm>

Ref<WarConfiguration> WarConfiguration::instance;

void WarTileStatEffectsData::WarTileEffect::Describe(Description<WarTileEffect>& description) {
    using Self = WarTileEffect;
    description.Fields<&Self::warUnitTypeDatas, &Self::attackModifier, &Self::defenceModifier,
                       &Self::landSupportModifier, &Self::navalSupportModifier>();
}

void WarTileStatEffectsData::Describe(Description<WarTileStatEffectsData>& description) {
    description.Fields<&WarTileStatEffectsData::effectName, &WarTileStatEffectsData::effects>();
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
    using Self = WarTutorialData;
    description.Fields<&Self::title, &Self::text, &Self::isNarrow, &Self::button, &Self::otherButton,
                       &Self::panelCloseInstruction>();
}

void WarConfiguration::Describe(Description<WarConfiguration>& description) {
    using This = WarConfiguration;
    description.Fields<
        &This::phaseWarTurnLimit, &This::warActionHoldTime, &This::crossingAttackPenalty,
        &This::randomAttackPercentage, &This::randomDontSupportPercentage, &This::autoSupportPickHighestFirst,
        &This::fortifyDefenceModifier, &This::supplyDefenceModifier, &This::fortifyHealAmount,
        &This::supplyHealAmount, &This::coastalArtilleryDamageAmount, &This::mountainStatEffectData,
        &This::fortLevel1StatEffectData, &This::fortLevel2StatEffectData, &This::navalBlockades,
        &This::enemyReinforcementThreshold, &This::enemyReinforcementNumber, &This::enemyParatrooperChance,
        &This::reinforcementSpawnWaitTime, &This::airStrikeUnitTypeData, &This::airStrikeBaseDamage,
        &This::airSupportUnitTypeData, &This::airSupportBaseValue, &This::enemyAirStrikeBaseChange,
        &This::startingEnemyAirStrikeChance, &This::enemyAirStrikeChanceIncrease,
        &This::paratrooperUnitTypeData, &This::marineUnitTypeData, &This::reinforcementsUnitTypeDatas,
        &This::resistanceUnitTypeDatas, &This::tutorialData, &This::tutorialActionPointsPerTurn,
        &This::warMapIntroTrackName, &This::warMapLoopTrackName, &This::isAnyOperationInProgressVariable,
        &This::capturedCityCountVariableName, &This::actionPointsPerTurnVariable,
        &This::enemyAdditionalAirStrikeCountVariableName, &This::airSupportCooldownVariableName,
        &This::airStrikeCooldownVariableName, &This::enemyResistanceVariableName,
        &This::grandTotalTotalVariable, &This::grandTotalDeadVariable, &This::grandTotalDeployedVariable,
        &This::grandTotalInTrainingVariable, &This::tutorialStartingDecisionNameInDatabase>();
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
