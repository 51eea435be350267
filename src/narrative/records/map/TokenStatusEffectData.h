#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/TagsProperties.h"

#include <string>

// How a status effect looks, how far it has come and what it changes.
struct TokenStatusEffectProperties : PropertyBlock {
    static const FieldTable table;

    enum class TokenStatusImageColor {
        Default = 0,
        GreenPositive = 1,
        OrangeMild = 2,
        RedNegative = 3,
        Blue = 4,
        Maroon = 5,
        Cyan = 6,
        Brown = 7
    };

    std::string title;
    std::string subtitle;
    std::string imagePath;
    TokenStatusImageColor imageColor{};
    int progressPercentage = 0;
    bool isNotificationActive = false; // announced, and not yet looked at
    std::string codexEntryTitle;
    std::string onProgressCompletedInstruction;
    std::string onAddStatusEffectInstruction;
    std::string onRemoveStatusEffectInstruction;
    int startingTurn = 0; // the progress runs from this turn
    int endingTurn = 0;   // to this one
};

// Something that lies on a city or a country for a while, such as a strike or a growing harvest.
class TokenStatusEffectData : public NarrativeRecord {
public:
    static const RecordKind kind;

    int ProgressPercentage() const { return tokenStatusEffectProperties.progressPercentage; }
    void SetProgressPercentage(int percentage) {
        Store(tokenStatusEffectProperties.progressPercentage, percentage);
    }
    bool IsNotificationActive() const { return tokenStatusEffectProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(tokenStatusEffectProperties.isNotificationActive, isActive);
    }
    int StartingTurn() const { return tokenStatusEffectProperties.startingTurn; }
    void SetStartingTurn(int turnNo) { Store(tokenStatusEffectProperties.startingTurn, turnNo); }
    int EndingTurn() const { return tokenStatusEffectProperties.endingTurn; }
    void SetEndingTurn(int turnNo) { Store(tokenStatusEffectProperties.endingTurn, turnNo); }

    TokenStatusEffectProperties tokenStatusEffectProperties;
    TagsProperties tagsProperties;
};
