#pragma once

#include <string_view>
#include <vector>

class StoryFindings;
struct DialogueActor;

// Something that a part of the game relies on in every record of a kind, or in every instruction, and that no
// field's table can say. It stands beside the code that relies on it, registered by one line:
//   static const StoryRule progressRule("TokenStatusEffect", &CheckProgress);
class StoryRule {
public:
    using Check = void (*)(const DialogueActor& record, StoryFindings& findings);
    StoryRule(std::string_view kind, Check check);
    using InstructionCheck = void (*)(std::string_view instruction, StoryFindings& findings);
    explicit StoryRule(InstructionCheck check);

    static void CheckInstruction(std::string_view instruction, StoryFindings& findings);

    static void CheckAll(std::string_view kind, const DialogueActor& record, StoryFindings& findings);

private:
    static std::vector<const StoryRule*>& Rules();

    std::string_view kind;
    Check check = nullptr;
    InstructionCheck instructionCheck = nullptr;
};
