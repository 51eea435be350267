#include "narrative/StoryRule.h"

std::vector<const StoryRule*>& StoryRule::Rules() {
    static std::vector<const StoryRule*> rules;
    return rules;
}

StoryRule::StoryRule(std::string_view kind, Check check) : kind(kind), check(check) {
    Rules().push_back(this);
}

StoryRule::StoryRule(InstructionCheck check) : instructionCheck(check) {
    Rules().push_back(this);
}

void StoryRule::CheckInstruction(std::string_view instruction, StoryFindings& findings) {
    for (const StoryRule* rule : Rules())
        if (rule->instructionCheck)
            rule->instructionCheck(instruction, findings);
}

void StoryRule::CheckAll(std::string_view kind, const DialogueActor& record, StoryFindings& findings) {
    for (const StoryRule* rule : Rules())
        if (rule->check && rule->kind == kind)
            rule->check(record, findings);
}
