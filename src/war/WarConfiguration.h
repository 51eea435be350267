#pragma once

#include "platform/assets/DataAsset.h"
#include "war/lines/WarNavalBlockade.h"
#include "war/units/WarUnitTypeData.h"

#include <string>
#include <string_view>
#include <vector>

// What the ground or a fort adds to the values of some types of unit.
struct WarTileStatEffectsData {
    struct WarTileEffect {
        static void Describe(Description<WarTileEffect>& description);

        std::vector<Ref<WarUnitTypeData>> warUnitTypeDatas;
        int attackModifier = 0;
        int defenceModifier = 0;
        int landSupportModifier = 0;
        int navalSupportModifier = 0;
    };

    static void Describe(Description<WarTileStatEffectsData>& description);

    // None for a type that it means nothing to.
    const WarTileEffect* GetWarTileEffect(const WarUnitTypeData& unitType) const;

    std::string effectName;
    std::vector<WarTileEffect> effects;
};

// Every value by which the war is tuned, in one file. Chances are percents, damage and healing points of
// organization, times seconds.
class WarConfiguration : public DataAsset<WarConfiguration> {
public:
    // A page of the tutorial: a prompt, and what runs once it is closed by either of its buttons.
    struct WarTutorialData {
        static void Describe(Description<WarTutorialData>& description);

        std::string title;
        std::string text;
        bool isNarrow = false;
        std::string button = "Continue"; // the main one
        std::string otherButton;         // none without a caption
        std::string panelCloseInstruction;
    };

    static constexpr const char* address = "settings/War Configuration.xml";

    static void Describe(Description<WarConfiguration>& description);

    // That of the scene's war.
    static const Ref<WarConfiguration>& Instance() { return instance; }
    static void Load();

    // None for a name that isn't among all types: saves and scripts name them too.
    Ref<WarUnitTypeData> FindUnitType(std::string_view name) const;
    // None without a fort.
    const WarTileStatEffectsData* FortEffect(int fortLevel) const;

    int phaseWarTurnLimit = 10;
    float warActionHoldTime = 0.25f;
    int crossingAttackPenalty = -2;
    int randomAttackPercentage = 5;
    int randomDontSupportPercentage = 5;
    bool autoSupportPickHighestFirst = false;
    int fortifyDefenceModifier = 1;
    int supplyDefenceModifier = 5;
    int fortifyHealAmount = 1;
    int supplyHealAmount = 1;
    int coastalArtilleryDamageAmount = 1;
    WarTileStatEffectsData mountainStatEffectData;
    WarTileStatEffectsData fortLevel1StatEffectData;
    WarTileStatEffectsData fortLevel2StatEffectData;
    std::vector<WarNavalBlockade> navalBlockades;

    int enemyReinforcementThreshold = 10;
    int enemyReinforcementNumber = 3;
    int enemyParatrooperChance = 20;
    float reinforcementSpawnWaitTime = 0.5f;
    Ref<WarUnitTypeData> airStrikeUnitTypeData;
    int airStrikeBaseDamage = 1;
    Ref<WarUnitTypeData> airSupportUnitTypeData;
    int airSupportBaseValue = 3;
    int enemyAirStrikeBaseChange = 5;
    int startingEnemyAirStrikeChance = 0;
    int enemyAirStrikeChanceIncrease = 5;
    std::vector<Ref<WarUnitTypeData>> allWarUnitTypeDatas;
    Ref<WarUnitTypeData> paratrooperUnitTypeData;
    Ref<WarUnitTypeData> marineUnitTypeData;
    std::vector<Ref<WarUnitTypeData>> reinforcementsUnitTypeDatas;
    std::vector<Ref<WarUnitTypeData>> resistanceUnitTypeDatas;

    std::vector<WarTutorialData> tutorialData;
    int tutorialActionPointsPerTurn = 5;
    std::string warMapIntroTrackName = "V_Traitor";
    std::string warMapLoopTrackName = "V_Traitor_Loop";

    // Names of the story's variables, and of the decision that opens the tutorial.
    std::string isAnyOperationInProgressVariable = "VexlaDLCSetup.IsAnyOperationInProgress";
    std::string capturedCityCountVariableName = "VexlaDLC.War_CapturedCityCount";
    std::string actionPointsPerTurnVariable = "VexlaDLC.War_ActionPoints";
    std::string enemyAdditionalAirStrikeCountVariableName = "VexlaDLC.Resources_Military_EnemyAirStrikeCount";
    std::string airSupportCooldownVariableName = "VexlaDLC.Resources_Military_AirSupportCooldown";
    std::string airStrikeCooldownVariableName = "VexlaDLC.Resources_Military_AirStrikeCooldown";
    std::string enemyResistanceVariableName = "VexlaDLC.War_EnemyResistanceChance";
    std::string grandTotalTotalVariable; // these four of the nation's army
    std::string grandTotalDeadVariable;
    std::string grandTotalDeployedVariable;
    std::string grandTotalInTrainingVariable;
    std::string tutorialStartingDecisionNameInDatabase = "OP_Tutorial_Turn1";

private:
    static Ref<WarConfiguration> instance;
};
