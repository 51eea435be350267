#pragma once

#include "platform/scene/Component.h"
#include "saves/WarSaveData.h"
#include "war/operations/WarObjectiveData.h"

#include <string>
#include <vector>

class WarToken;

// Keeps what the player is to take: the story's objectives, and every city that the enemy has won.
class WarObjectiveManager : public Component {
public:
    static void Describe(Description<WarObjectiveManager>& description);

    void Setup(); // none has begun
    void SetupFromSaveData(const std::vector<WarSaveData::WarObjectiveSaveData>& saved);
    const std::vector<Ref<WarObjectiveData>>& GetAllObjectives() const { return allObjectives; }

    void OnTileAllegianceChange(const WarTile& tile);
    void TellMissed() const; // when the operation is over

    // --- script functions

    void StartObjective(const std::string& objectiveName);
    void CompleteObjective(const std::string& objectiveName);

protected:
    void OnCreated() override;

private:
    Ref<WarObjectiveData> Find(const std::string& objectiveName) const;
    static void Start(const Ref<WarObjectiveData>& objective);
    static void Complete(const Ref<WarObjectiveData>& objective);

    std::vector<Ref<WarObjectiveData>> allObjectives;
};
