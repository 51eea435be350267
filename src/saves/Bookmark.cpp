#include "saves/Bookmark.h"

#include "core/settings/LocalPlayerSettings.h"
#include "saves/PrologueSettings.h"
#include "saves/SaveFile.h"

#include <iterator>
#include <vector>

namespace {

constexpr const char* saveKey = "LastSaveFile";
constexpr const char* tutorialKey = "OpenTutorial";
constexpr const char* campaignKey = "LastCampaign"; // whose place those above tell
constexpr const char* begunKey = "BegunSaveFile";

std::vector<std::string> Keys() {
    std::vector<std::string> keys(std::begin(PrologueSettings::all), std::end(PrologueSettings::all));
    keys.insert(keys.end(), {saveKey, tutorialKey});
    return keys;
}

std::string Aside(const std::string& key, const std::string& campaignName) {
    return key + " of " + campaignName;
}

void Forget(const std::string& campaignName) {
    const bool isPlayed = LocalPlayerSettings::GetString(campaignKey) == campaignName;
    for (const std::string& key : Keys())
        LocalPlayerSettings::DeleteKey(isPlayed ? key : Aside(key, campaignName));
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
    BelongTo(saveFile.saveData.campaignName);
    LocalPlayerSettings::SetString(saveKey, saveFile.fileName);
    LocalPlayerSettings::DeleteKey(begunKey);
    LocalPlayerSettings::Save();
}

std::string Bookmark::Begun() {
    return LocalPlayerSettings::GetString(begunKey);
}

void Bookmark::SetBegun(const std::string& fileNames) {
    LocalPlayerSettings::SetString(begunKey, fileNames);
    LocalPlayerSettings::Save();
}

// Whoever goes back within a campaign begins its prologue anew. What was open after its last save still is.
void Bookmark::GoTo(const SaveFile& saveFile) {
    const std::string& campaignName = saveFile.saveData.campaignName;
    const bool isPlayed = LocalPlayerSettings::GetString(campaignKey) == campaignName;
    BelongTo(campaignName);
    const std::string openTutorial = Follows(saveFile) ? Tutorial() : "";
    if (isPlayed || !Follows(saveFile))
        Forget(campaignName);
    SetTutorial(openTutorial);
    Follow(saveFile);
}

void Bookmark::BelongTo(const std::string& campaignName) {
    const std::string before = LocalPlayerSettings::GetString(campaignKey);
    if (before == campaignName)
        return;
    for (const std::string& key : Keys()) {
        if (!before.empty())
            LocalPlayerSettings::Rename(key, Aside(key, before));
        if (LocalPlayerSettings::HasKey(Aside(key, campaignName)))
            LocalPlayerSettings::Rename(Aside(key, campaignName), key);
    }
    LocalPlayerSettings::SetString(campaignKey, campaignName);
    LocalPlayerSettings::Save();
}

void Bookmark::Begin(const std::string& campaignName) {
    Forget(campaignName);
    LocalPlayerSettings::Save();
}

void Bookmark::Rename(const std::string& campaignName, const std::string& newName) {
    if (LocalPlayerSettings::GetString(campaignKey) == campaignName)
        LocalPlayerSettings::SetString(campaignKey, newName);
    for (const std::string& key : Keys())
        LocalPlayerSettings::Rename(Aside(key, campaignName), Aside(key, newName));
    LocalPlayerSettings::Save();
}
