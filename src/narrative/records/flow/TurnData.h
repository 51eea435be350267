#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// The steps of a turn, when it is played and what opens it.
struct TurnProperties : PropertyBlock {
    static const FieldTable table;

    int turnNo = 0;
    std::string transitionTitle; // on the card that opens the turn
    std::string transitionImage;
    std::string condition;
    std::vector<std::string> steps;
    std::string onTurnStartInstruction;
    std::string assignedStoryPack;
};

// A turn of a story. Several may carry the same number: the first one whose condition holds is played.
class TurnData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsEnabled() const;

    TurnProperties turnProperties;

protected:
    void OnRead() override;
};
