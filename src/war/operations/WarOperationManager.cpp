#include "war/operations/WarOperationManager.h"

#include "narrative/records/flow/OperationData.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "util/Managers.h"

static const ComponentClass<WarOperationManager> registration;
static const ManagerClass<WarOperationManager> slot;

void WarOperationManager::Describe(Description<WarOperationManager>&) {}

Ref<WarOperation> WarOperationManager::Find(const OperationData& operationData) {
    for (WarOperation* operation : Scenes::FindAll<WarOperation>())
        if (const Ref<OperationData> record = operation->GetOperationData();
            record && record->nameInDatabase == operationData.nameInDatabase)
            return operation;
    return nullptr;
}

void WarOperationManager::Setup(const Ref<OperationData>& operationData) {
    currentOperation = Find(*operationData);
    isTutorial = operationData->operationProperties.isTutorial;
}

bool WarOperationManager::IsTutorial() {
    const Ref<WarOperationManager> operations = Managers::Instance()->WarOperationManager();
    return operations && operations->IsCurrentOperationTutorial();
}
