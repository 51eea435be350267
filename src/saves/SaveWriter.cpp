#include "saves/SaveWriter.h"

#include "narrative/StoryHost.h"
#include "platform/scene/Description.h"
#include "platform/scene/Scenes.h"
#include "saves/PersistenceManager.h"
#include "saves/StoryState.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <utility>

static const ComponentClass<SaveWriter> registration;

namespace {

const Ref<SaveFile>& Active() {
    return PersistenceManager::Instance()->ActiveSaveFile();
}

bool BringUpToDate(SaveData& active, int sceneBuildIndexOverride) {
    std::string variables = StoryState::CaptureVariables();
    if (variables.empty()) {
        // Even a story without variables has a text. Saving none would lose the campaign.
        Log::Error("The variables of the story can't be read, so the game isn't saved");
        PlayerPrompt::Warn("The game could not be saved", "Your earlier saves are kept.");
        return false;
    }
    StoryState::NotePlace(active);
    if (sceneBuildIndexOverride >= 0)
        active.sceneBuildIndex = sceneBuildIndexOverride;
    active.variables = std::move(variables);
    return true;
}

} // namespace

void SaveWriter::Describe(Description<SaveWriter>&) {}

void SaveWriter::Save(Request request) {
    // One that needn't wait is done by now, and others may still wait.
    if (const Sequence taking = Take(std::move(request)); taking.IsRunning())
        saving = taking;
}

Sequence SaveWriter::Take(Request request) {
    bool isTooLate = Scenes::IsLoading(); // the active save may already be the next scene's
    if (const Ref<GameFlowManager> story = Managers::Instance()->GameFlowManager();
        story && request.waitsForRest) {
        co_await StoryHost::Instance().rest();
        isTooLate |= !story || Scenes::IsLoading();
    }
    try {
        if (!isTooLate && PersistenceManager::Instance()->HasActiveSaveFile() &&
            BringUpToDate(Active()->saveData, request.sceneBuildIndexOverride))
            Write(request);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
    }
    if (!request.callback)
        co_return;
    co_await NextFrame(); // the callback may rebuild the button whose press is still being handled
    request.callback();
}

void SaveWriter::Write(const Request& request) {
    const Ref<SaveFile> active = Active();
    const Ref<SaveFile> made = active->CopyTo(request.saveFileType);
    if (made)
        refused.reset();
    else
        refused.emplace(active->saveData).saveFileType = request.saveFileType;
    if (made && request.replaced)
        request.replaced->Delete(made);
}

// The live record is no save: its variables and fields are of different moments. It stays as it is, for the
// player may come back to it.
void SaveWriter::WriteRefused() {
    if (!refused)
        return;
    refused->notes = Active()->saveData.notes;
    if (MakeShared<SaveFile>(Active()->path, Active()->fileName, *refused)->CopyTo(refused->saveFileType))
        refused.reset();
}

void SaveWriter::SaveReading(EntityUpdate update) {
    reading.push_back(std::move(update));
    if (!writingReading.IsRunning())
        writingReading = WriteReading();
}

// All that was read in one frame is written together. While a part of the story runs nothing is: what it has
// brought to read is saved with it.
Sequence SaveWriter::WriteReading() {
    co_await NextFrame();
    const std::vector<EntityUpdate> updates = std::exchange(reading, {});
    if (PersistenceManager::Instance()->HasActiveSaveFile() && StoryHost::Instance().isAtRest())
        Active()->SaveReading(updates);
}
