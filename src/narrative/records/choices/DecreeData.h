#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// What a decree says, costs and changes, who stands for or against it, and when it can be signed.
struct DecreeProperties : PropertyBlock {
    static const FieldTable table;

    enum class DecreeCategoryType {
        None = 0,
        Order = 1,
        Economy = 2,
        Welfare = 3,
        Trade = 4,
        Construction = 5,
        Religion = 6
    };
    // While the condition holds the decree can't be signed, and the message says why.
    struct ErrorValidationData {
        std::string errorCondition;
        std::string errorMessage;
    };

    std::string isEnabled;     // a condition
    int hiddenUntilTurnNo = 0; // hidden up to this turn's step
    int hiddenUntilStepNo = 0;
    std::string title;
    std::string description;
    std::string onDecreeEnact; // an instruction
    std::string costText;
    bool isEnacted = false;
    bool isNotificationActive = false;
    DecreeCategoryType decreeCategory{};
    std::vector<ErrorValidationData> errorValidationDatas;
    std::vector<std::string> decreeApprovals;
    std::string assignedDecreePanel; // one-time or reusable
    std::string decreeCounselCondition;
    std::string decreeCounselConversation; // empty: nobody gives counsel
    std::string decreeCounselConfirmationText;
};

// A decree that the player may sign outside the story's fragments.
class DecreeData : public NarrativeRecord {
public:
    static const RecordKind kind;

    // Its time has come and its condition holds.
    bool IsEnabled() const;
    // The turn and step until which it is hidden are past.
    bool IsEnabledInFlow() const;
    // Nothing speaks against signing it now.
    bool IsValid() const;
    bool IsEnacted() const { return decreeProperties.isEnacted; }
    void SetIsEnacted(bool isEnacted) { Store(decreeProperties.isEnacted, isEnacted); }
    // Signs it and runs its instruction: once. False when it was signed before.
    bool Enact();
    bool IsNotificationActive() const { return decreeProperties.isNotificationActive; }
    void SetIsNotificationActive(bool isActive) {
        StoreReading(decreeProperties.isNotificationActive, isActive);
    }

    DecreeProperties decreeProperties;
    AppBundleProperties appBundleProperties;
};
