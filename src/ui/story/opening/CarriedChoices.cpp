#include "ui/story/opening/CarriedChoices.h"

#include "narrative/records/flow/StoryPackData.h"
#include "narrative/scripting/VariableText.h"
#include "platform/dialogue/DialogueState.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFile.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/Log.h"

#include <stdexcept>
#include <utility>

namespace {

// A story without a prefix hands on nothing.
struct Prefix {
    std::string_view storyPack;
    std::string_view variables;
};
constexpr Prefix prefixes[] = {{"StoryPack_Main", "BaseGame"}, {"StoryPack_Vexla", "VexlaDLC"}};

bool BelongsTo(std::string_view storyPack, std::string_view variable) {
    for (const Prefix& prefix : prefixes)
        if (prefix.storyPack == storyPack)
            return variable.starts_with(prefix.variables);
    return false;
}

bool IsReadable(const SaveFile& saveFile) {
    try {
        VariableText::Read(saveFile.saveData.variables);
        return true;
    } catch (const std::runtime_error& error) {
        Log::Error("The choices of " + saveFile.fileName + " can't be carried over: " + error.what());
        return false;
    }
}

} // namespace

std::vector<Ref<SaveFile>> CarriedChoices::FindSaves(const StoryPackData& storyPack) {
    std::vector<Ref<SaveFile>> saves;
    for (const Ref<SaveFile>& saveFile : PersistenceManager::Instance()->AllSaveFiles())
        if (saveFile->saveData.saveFileType == SaveFileType::FinalSave &&
            saveFile->saveData.currentStoryPack == storyPack.nameInDatabase && IsReadable(*saveFile))
            saves.push_back(saveFile);
    return saves;
}

DialogueTable CarriedChoices::Read(const SaveFile& saveFile) {
    DialogueTable choices = VariableText::Read(saveFile.saveData.variables);
    std::erase_if(choices, [&saveFile](const DialogueTableEntry& entry) {
        return !BelongsTo(saveFile.saveData.currentStoryPack, entry.key.TextView());
    });
    return choices;
}

DialogueValue CarriedChoices::Find(const DialogueTable& choices, std::string_view variable) {
    for (const DialogueTableEntry& entry : choices)
        if (entry.key.TextView() == variable)
            return entry.value;
    return {};
}

void CarriedChoices::Apply(const DialogueTable& choices) {
    for (const DialogueTableEntry& entry : choices)
        DialogueState::WriteVariable(entry.key.TextView(), entry.value);
}

void CarriedChoices::Ask(std::function<void()> onYes) {
    PlayerPrompt::AskAsTitle("Are you sure about your decisions?<br>Selecting an Archetype for a story will "
                             "mark it as done for the current save.",
                             std::move(onYes));
}
