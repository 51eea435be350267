#include "narrative/StoryDatabase.h"

#include "platform/assets/AssetFiles.h"
#include "platform/assets/Assets.h"
#include "platform/device/Device.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"
#include "platform/scene/Console.h"
#include "util/Log.h"

#include <filesystem>
#include <vector>

static std::shared_ptr<const DialogueDatabase> ReadStory(const std::vector<std::string>& paths) {
    return std::make_shared<const DialogueDatabase>(StoryReader::ReadFiles(paths));
}

bool StoryDatabase::Read(const std::string& assetFolder) {
    if (current) {
        Console::Information("Database is already loaded");
        return true;
    }
    if (assetFolder.empty()) {
        Log::Error("Database asset reference is null");
        return false;
    }
    std::vector<std::string> paths;
    for (const std::string& asset : Assets::List(assetFolder))
        if (asset.ends_with(".xml"))
            paths.push_back(*AssetFiles::Find(asset));
    if (paths.empty()) {
        Log::Error("Database is null");
        return false;
    }
    try {
        current = ReadStory(paths);
    } catch (const std::exception& failure) {
        Log::Error(failure.what());
        return false;
    }
    return true;
}

bool StoryDatabase::ReadExport() {
    const std::string path = Device::DataFolder() + "/Database/Velmarch 2.x.xml";
    if (!std::filesystem::exists(path))
        return false;
    current = ReadStory({path});
    return true;
}

void StoryDatabase::HandOver() const {
    DialogueState::Reset();
    DialogueState::AddDatabase(current);
    DialogueState::ResetKeepingDatabases();
}
