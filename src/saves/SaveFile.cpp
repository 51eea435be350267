#include "saves/SaveFile.h"

#include "saves/Bookmark.h"
#include "saves/PersistenceManager.h"
#include "saves/SaveFileNotWritten.h"
#include "saves/StoryState.h"
#include "ui/framework/prompts/PlayerPrompt.h"
#include "util/Log.h"

#include <filesystem>
#include <utility>

namespace {

void TellNotSaved(const std::string& advice) {
    PlayerPrompt::Warn("The game could not be saved", advice + "<br>Your earlier saves are kept.");
}

} // namespace

SaveFile::SaveFile(std::string path, std::string fileName, SaveData saveData)
    : path(std::move(path)), fileName(std::move(fileName)), saveData(std::move(saveData)) {}

bool SaveFile::Save() {
    version = {};
    try {
        PersistenceManager::Instance()->Folder().Form().SaveDataToFile(path, saveData);
        return true;
    } catch (const SaveFileNotWritten& failure) {
        Log::Error("Failed to save file: " + std::string(failure.what()));
        TellNotSaved(failure.Advice(saveData.isOrriskModeOn));
    } catch (const std::exception& failure) {
        Log::Error("Failed to save file: " + std::string(failure.what()));
        TellNotSaved(SaveFileNotWritten({FileProblem::Other, ""}).Advice());
    }
    return false;
}

void SaveFile::SaveNotes() {
    ChangeStored(
        [this](SaveData& stored) { return std::exchange(stored.notes, saveData.notes) != saveData.notes; });
}

void SaveFile::SaveReading(const std::vector<EntityUpdate>& updates) {
    ChangeStored([&updates](SaveData& stored) {
        for (const EntityUpdate& update : updates)
            stored.AddEntityUpdate(update);
        return true;
    });
}

void SaveFile::SaveCampaignName(const std::string& campaignName) {
    saveData.campaignName = campaignName;
    ChangeStored([&campaignName](SaveData& stored) {
        return std::exchange(stored.campaignName, campaignName) != campaignName;
    });
}

void SaveFile::ChangeStored(const std::function<bool(SaveData&)>& change) const {
    if (!std::filesystem::exists(path))
        return; // the first save brings it along
    try {
        SaveData stored = PersistenceManager::Instance()->Folder().Form().LoadDataFromFile(path);
        if (change(stored))
            MakeShared<SaveFile>(path, fileName, std::move(stored))->Save();
    } catch (const std::exception& failure) {
        Log::Error("Failed to save what was written or read: " + std::string(failure.what()));
    }
}

// Its copy in the cloud first: where the program is stopped in between, a save that is only there comes back.
void SaveFile::Delete(const Ref<SaveFile>& successor) {
    const Ref<SaveFile> kept = this; // the list of saves may hold the last handle
    PersistenceManager::Instance()->DeleteSaveFile(kept, successor);
    if (const FileResult result = Files::Delete(path); !result && result.problem != FileProblem::Missing)
        Log::Error("Failed to delete save file: " + result.text);
}

void SaveFile::Add() {
    PersistenceManager::Instance()->AddSaveFile(this);
}

Ref<SaveFile> SaveFile::CopyTo(SaveFileType saveFileType) {
    SaveData copy = saveData;
    copy.saveFileType = saveFileType;
    copy.TakePresentTime();
    const Ref<SaveFile> made = PersistenceManager::Instance()->Folder().Make(std::move(copy));
    Bookmark::SetBegun(made->fileName + " " + Bookmark::Begun());
    if (!made->Save())
        return nullptr;
    Follow(made);
    return made;
}

void SaveFile::Follow(const Ref<SaveFile>& copy) {
    copy->Add();
    saveData = copy->saveData.ToPlay();
    if (Save())
        Bookmark::Follow(*copy);
}

void SaveFile::ApplyArticyData() {
    StoryState::Apply(saveData.variables, saveData.entityUpdates);
}
