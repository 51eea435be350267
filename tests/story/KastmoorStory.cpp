#include "story/KastmoorStory.h"

#include "narrative/scripting/ArticyLuaHelper.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"

static std::shared_ptr<const DialogueDatabase> Read() {
    static const auto database = std::make_shared<const DialogueDatabase>(
        StoryReader::ReadFolder(VELMARCH_SOURCE_DIR "/assets/story",
                                [](std::string_view text, const StoryReader::IsVariable& isVariable) {
                                    return ArticyLuaHelper::ConvertExpression(text, isVariable);
                                }));
    return database;
}

const DialogueDatabase& KastmoorStory::Database() {
    return *Read();
}

void KastmoorStory::Load() {
    DialogueState::Reset();
    DialogueState::AddDatabase(Read());
    DialogueState::ResetKeepingDatabases();
}
