#include "story/StoryEvening.h"

#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/SceneFixture.h"
#include "story/KastmoorStory.h"
#include "support/ConsoleRecord.h"

#include <map>
#include <random>
#include <set>

namespace {

// The same on every machine.
StoryEvening::Choose Dice(unsigned seed) {
    return [random = std::mt19937(seed)](std::size_t count) mutable { return random() % count; };
}

// Goes through every sequence of answers, one a time.
class EveryAnswer {
public:
    std::size_t Choose(std::size_t count) {
        if (depth == answers.size())
            answers.push_back({0, count});
        return answers[depth++].first;
    }
    // False once there is none left.
    bool Next() {
        depth = 0;
        while (!answers.empty() && answers.back().first + 1 == answers.back().second)
            answers.pop_back();
        if (answers.empty())
            return false;
        ++answers.back().first;
        return true;
    }

private:
    std::vector<std::pair<std::size_t, std::size_t>> answers; // and of how many
    std::size_t depth = 0;
};

} // namespace

class StoryEveningTest : public SceneFixture {
protected:
    ~StoryEveningTest() override { DialogueState::Reset(); }

    Ref<ConsoleRecord> record = MakeShared<ConsoleRecord>();
};

// A line that no road leads to is a fault of the story, as is a step without anything to do.
TEST_F(StoryEveningTest, EveryLineIsHeardOnSomeEvening) {
    std::set<std::string> unheard;
    for (const DialogueConversation& conversation : KastmoorStory::Database().conversations)
        for (const DialogueEntry& entry : conversation.entries)
            if (const std::string_view text = entry.GetText("Dialogue Text"); !text.empty())
                unheard.insert(std::string(conversation.title) + ": " + std::string(text));

    StoryEvening& evening = StoryEvening::Create();
    std::set<std::string> turns;
    for (unsigned seed = 1; seed <= 200 && !unheard.empty(); ++seed) {
        evening.Play(Dice(seed));
        turns.insert(evening.turns.begin(), evening.turns.end());
        std::erase_if(unheard, [&](const std::string& line) { return evening.heard.contains(line); });
    }
    EXPECT_EQ(unheard, std::set<std::string>());
    EXPECT_EQ(turns.size(), 4u);
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}

TEST_F(StoryEveningTest, NoAnswerLeadsIntoADeadEnd) {
    constexpr int moments = 2;         // in the life of different presidents, for each conversation
    constexpr int answersAtMost = 200; // the prologue has too many to try them all
    StoryEvening& evening = StoryEvening::Create();
    std::map<std::string, int> tried;
    evening.onConversation = [&](const std::string& title) {
        if (++tried[title] > moments)
            return;
        const DialogueValue variables = DialogueState::ReadVariables();
        const StoryEvening::Choose choose = evening.choose;
        EveryAnswer answers;
        evening.choose = [&](std::size_t count) { return answers.Choose(count); };
        int count = 0;
        do {
            DialogueState::ReplaceVariables(variables.AsTable());
            evening.PlayConversation(title);
        } while (answers.Next() && ++count < answersAtMost && !HasFatalFailure());
        DialogueState::ReplaceVariables(variables.AsTable());
        evening.choose = choose;
    };
    for (unsigned seed = 1; seed <= 6; ++seed)
        evening.Play(Dice(seed));
    EXPECT_EQ(record->Errors(), std::vector<std::string>());
}
