#pragma once

#include "platform/scene/Component.h"
#include "war/operations/WarOperation.h"

// Knows which operation of the war map is fought.
class WarOperationManager : public Component {
public:
    static void Describe(Description<WarOperationManager>& description);

    // The one on the map that belongs to the story's record, or none.
    static Ref<WarOperation> Find(const OperationData& operationData);

    void Setup(const Ref<OperationData>& operationData);
    // Kept after the operation's end, until the next one.
    const Ref<WarOperation>& GetCurrentOperation() const { return currentOperation; }
    bool IsCurrentOperationTutorial() const { return currentOperation && isTutorial; }
    // The same, also where the scene has no war.
    static bool IsTutorial();

private:
    Ref<WarOperation> currentOperation;
    bool isTutorial = false;
};
