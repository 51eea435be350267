#include "war/units/WarStock.h"

#include "narrative/records/flow/OperationData.h"
#include "narrative/records/flow/WarFragmentData.h"
#include "platform/dialogue/DialogueState.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "war/WarConfiguration.h"
#include "war/WarManagers.h"
#include "war/operations/WarFlowManager.h"

static std::vector<std::string> CountedVariables() {
    const Ref<WarConfiguration>& configuration = WarConfiguration::Instance();
    const OperationProperties& operation = War().GetOperation()->operationProperties;
    std::vector<std::string> names = {configuration->capturedCityCountVariableName,
                                      operation.totalEnemyDeadVariable, operation.totalPlayerDeadVariable};
    for (const Ref<WarUnitTypeData>& type : configuration->allWarUnitTypeDatas)
        for (const std::string& name : {type->unitTotalCountVariableName, type->unitDeployedCountVariableName,
                                        type->unitDeadCountVariableName})
            names.push_back(name);
    std::erase(names, "");
    return names;
}

void WarStock::Begin(const WarFragmentData& fragment) {
    WarSaveData saved = PersistenceManager::Instance()->ActiveSaveFile()->saveData.warSaveData;
    if (saved.begunWarFragmentName == fragment.nameInDatabase) {
        for (const WarSaveData::WarCountSaveData& count : saved.warCountSaveData)
            DialogueState::WriteVariable(count.variableName, count.value);
        return;
    }
    saved.begunWarFragmentName = fragment.nameInDatabase;
    saved.warCountSaveData.clear();
    for (const std::string& name : CountedVariables())
        saved.warCountSaveData.push_back({name, DialogueState::ReadVariable(name).AsInt()});
    PersistenceManager::Instance()->SetWarSaveData(saved);
}
