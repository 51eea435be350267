#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/flow/StoryFragmentData.h"

#include <string>

// What a conversation is about and how its token offers it.
struct ConversationProperties : PropertyBlock {
    static const FieldTable table;

    enum class ConversationType {
        Administration = 0,
        EconomyAndTax = 1,
        ForeignPolicyAndTrade = 2,
        InfrastructureAndTransportation = 3,
        Personal = 4,
        SecurityAndOrder = 5,
        PublicServicesAndWelfare = 6
    };

    ConversationType type{};
    std::string dialogue; // the conversation's title in the dialogue runtime
    std::string title;
    std::string subtitle;
    bool isOnStart = false; // starts by itself
};

// A conversation that the player takes part in.
class ConversationData : public StoryFragmentData {
public:
    static const RecordKind kind;

    bool StartsByItself() const override { return conversationProperties.isOnStart; }

    ConversationProperties conversationProperties;
};
