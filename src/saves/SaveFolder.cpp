#include "saves/SaveFolder.h"

#include "platform/device/Device.h"
#include "platform/scene/Console.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"
#include "util/Log.h"

#include <algorithm>
#include <filesystem>

SaveFolder::SaveFolder(SaveLoadMethodFactory::SaveLoadType form)
    : form(SaveLoadMethodFactory::CreateMethod(form)) {}

Ref<SaveFile> SaveFolder::Make(SaveData record) const {
    for (LocalTime time = Time::Local();; time += std::chrono::seconds(1)) {
        const std::string name =
            EnumName(record.saveFileType) +
            ("_" + DateTimeFormats::Format(time, DateTimeFormats::SaveFileDateTimeFormat)) +
            std::string(form->GetFileExtension());
        if (const std::string path = PathOf(name);
            !std::filesystem::exists(std::filesystem::symlink_status(path)))
            return MakeShared<SaveFile>(path, name, std::move(record));
    }
}

std::optional<SaveFileType> SaveFolder::KindNamedBy(const std::string& path) {
    const std::string name = std::filesystem::path(path).stem().string();
    const std::size_t end = std::min(name.find('_'), name.size());
    for (const SaveFileType type : {SaveFileType::Autosave, SaveFileType::TurnSave, SaveFileType::ManualSave,
                                    SaveFileType::FinalSave, SaveFileType::Active})
        if (name.substr(0, end) == EnumName(type) && end < name.size() &&
            DateTimeFormats::Parse(name.substr(end + 1), DateTimeFormats::SaveFileDateTimeFormat))
            return type;
    return std::nullopt;
}

std::string SaveFolder::PathOf(const std::string& fileName) {
    const bool isSaveName = fileName.ends_with(".json") || fileName.ends_with(".bin");
    if (!isSaveName || fileName.starts_with('.') || fileName.find_first_of("/\\:") != std::string::npos ||
        fileName.find('\0') != std::string::npos) {
        Log::Error("Expected the name of a save file, found \"" + fileName + "\"");
        return "";
    }
    return Device::DataFolder() + "/" + fileName;
}

std::vector<std::string> SaveFolder::Paths() const {
    std::vector<std::string> paths;
    try {
        std::error_code error; // a link that leads nowhere is no file
        for (const auto& entry : std::filesystem::directory_iterator(Device::DataFolder()))
            if (entry.is_regular_file(error) && entry.path().extension() == form->GetFileExtension())
                paths.push_back(entry.path().string());
    } catch (const std::exception& failure) {
        Console::Error(failure.what());
    }
    std::sort(paths.begin(), paths.end());
    return paths;
}

Ref<SaveFile> SaveFolder::Read(const std::string& path) const {
    const FileVersion version(path); // first: what changes while it is read is read again
    const Ref<SaveFile> saveFile = MakeShared<SaveFile>(path, std::filesystem::path(path).filename().string(),
                                                        form->LoadDataFromFile(path));
    saveFile->version = version;
    return saveFile;
}
