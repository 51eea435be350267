#pragma once

#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Component.h"

#include <string>
#include <vector>

class TokenData;

// What the story's scripts change of the facts of cities and countries, such as who lives there or who
// governs.
//
// The player would see most of it change: that waits for the end of the story fragment, and is then
// announced.
class TokenFacts : public Component {
public:
    static void Describe(Description<TokenFacts>& description);

protected:
    void OnCreated() override;

private:
    struct Fact; // a row of the table of all facts: its script function, and what that changes
    struct Change {
        const Fact* fact;
        Ref<TokenData> token;
        DialogueValue value;
    };

    void Update(const Fact& fact, const std::string& tokenName, const DialogueValue& argument);
    // As it will be once everything that waits has happened.
    DialogueValue Expected(const Fact& fact, const Ref<TokenData>& token) const;
    void ApplyNext();

    std::vector<Change> heldBack; // in the order of the calls
};
