#include "core/saves/Bookmark.h"

#include "core/saves/PrologueSettings.h"
#include "core/saves/SaveFile.h"
#include "core/settings/LocalPlayerSettings.h"

#include <iterator>
#include <vector>

namespace {

constexpr const char* saveKey = "LastSaveFile";
constexpr const char* tutorialKey = "OpenTutorial";

std::vector<std::string> Keys() {
    std::vector<std::string> keys(std::begin(PrologueSettings::all), std::end(PrologueSettings::all));
    keys.insert(keys.end(), {saveKey, tutorialKey});
    return keys;
}

std::string Aside(const std::string& key, const std::string& campaignName) {
    return key + " of " + campaignName;
}

} // namespace

std::string Bookmark::Tutorial() {
    return LocalPlayerSettings::GetString(tutorialKey);
}

void Bookmark::SetTutorial(const std::string& nameInDatabase) {
    if (nameInDatabase == Tutorial())
        return;
    LocalPlayerSettings::SetString(tutorialKey, nameInDatabase);
    LocalPlayerSettings::Save();
}

bool Bookmark::Follows(const SaveFile& saveFile) {
    return LocalPlayerSettings::GetString(saveKey) == saveFile.fileName;
}

void Bookmark::Follow(const SaveFile& saveFile) {
    LocalPlayerSettings::SetString(saveKey, saveFile.fileName);
    LocalPlayerSettings::Save();
}

void Bookmark::PutAside(const std::string& campaignName) {
    for (const std::string& key : Keys())
        LocalPlayerSettings::Rename(key, Aside(key, campaignName));
    LocalPlayerSettings::Save();
}

void Bookmark::GoTo(const SaveFile& saveFile) {
    const std::string& campaignName = saveFile.saveData.campaignName;
    const bool isMarked = LocalPlayerSettings::GetString(Aside(saveKey, campaignName)) == saveFile.fileName;
    for (const std::string& key : Keys()) {
        LocalPlayerSettings::DeleteKey(key);
        if (isMarked)
            LocalPlayerSettings::Rename(Aside(key, campaignName), key);
    }
    Follow(saveFile);
}
