#include "ui/menus/saves/SaveWords.h"

#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/StoryPackData.h"
#include "narrative/records/flow/TurnData.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Texts.h"
#include "platform/ui/Characters.h"
#include "ui/framework/texts/StringExtensions.h"
#include "ui/menus/MainMenuPanel.h"
#include "util/DateTimeFormats.h"

#include <algorithm>

namespace {

using Scene = MainMenuPanel::BuildIndexScene;

LocalTime TimeOf(const SaveData& save) {
    return DateTimeFormats::Parse(save.lastModified, DateTimeFormats::SaveFileDateTimeFormat)
        .value_or(LocalTime());
}

// Several turns may carry the number: which of them was played isn't known, so they have to agree.
std::string TitleOfTurn(const SaveData& save, int turnNo) {
    std::string title;
    for (const Ref<TurnData>& turn : ArticyDataManager::TurnsData()) {
        const TurnProperties& properties = turn->turnProperties;
        if (properties.turnNo != turnNo || properties.assignedStoryPack != save.currentStoryPack)
            continue;
        if (!title.empty() && title != properties.transitionTitle)
            return "";
        title = properties.transitionTitle;
    }
    return title;
}

std::string Ago(long long count, const std::string& unit) {
    return std::to_string(count) + " " + unit + (count == 1 ? "" : "s") + " ago";
}

} // namespace

std::string SaveWords::ProblemOfName(const std::string& text) {
    constexpr std::size_t longestName = 24; // text units, as typed
    if (!HasSomethingToSee(text))
        return "You must enter a name.";
    return TextUnitCount(text) > longestName ? "Name is too long." : "";
}

std::string SaveWords::Shown(const std::string& nameInFile) {
    std::size_t end = 100; // bytes
    std::string name = nameInFile;
    if (name.size() > end) {
        while (end > 0 && !BeginsCharacter(name[end]))
            --end;
        name = name.substr(0, end) + "…";
    }
    for (const std::string opening : {"<", "{"})
        ReplaceAll(name, opening, opening + "\u2060"); // it would begin a tag, which isn't seen
    return name;
}

std::string SaveWords::GetSaveFileText(const SaveData& save) {
    return (save.saveFileName.empty() ? Place(save) : Shown(save.saveFileName)) + " - " + Date(save);
}

std::string SaveWords::Date(const SaveData& save) {
    return DateTimeFormats::ToFriendlyFormat(TimeOf(save));
}

std::string SaveWords::Kind(const SaveData& save) {
    return StringExtensions::AddSpacesOnUppercase(EnumName(save.saveFileType));
}

Ref<StoryPackData> SaveWords::StoryOf(const SaveData& save) {
    for (const Ref<StoryPackData>& storyPack : ArticyDataManager::StoryPackData())
        if (storyPack->SceneBuildIndex() == save.sceneBuildIndex)
            return storyPack;
    return nullptr;
}

std::string SaveWords::Place(const SaveData& save) {
    if (save.sceneBuildIndex == static_cast<int>(Scene::StorySelection))
        return "Story Selection";
    const Ref<StoryPackData> story = StoryOf(save);
    return story ? story->storyPackProperties.countryName : "";
}

std::string SaveWords::HowFar(const SaveData& save) {
    if (save.saveFileType == SaveFileType::FinalSave)
        return "The end";
    if (save.sceneBuildIndex == static_cast<int>(Scene::StorySelection))
        return "Choosing a story";
    const int turnNo = std::max(save.turnNo, 1); // one that has only been chosen has no turn yet
    const std::string title = TitleOfTurn(save, turnNo);
    return "Turn " + std::to_string(turnNo) + (title.empty() ? "" : ", " + title);
}

std::string SaveWords::HowLongAgo(const SaveData& save) {
    return HowLongAgo(TimeOf(save), Time::Local());
}

std::string SaveWords::HowLongAgo(LocalTime time, LocalTime now) {
    using namespace std::chrono;
    const auto passed = now - time;
    if (passed < milliseconds(0))
        return "";
    const long long nights = (floor<days>(now) - floor<days>(time)).count();
    if (nights == 0 && passed < minutes(1))
        return "just now";
    if (nights == 0 && passed < hours(1))
        return Ago(floor<minutes>(passed).count(), "minute");
    if (nights == 0)
        return Ago(floor<hours>(passed).count(), "hour");
    if (nights == 1)
        return "yesterday";
    if (nights < 14)
        return Ago(nights, "day");
    if (nights < 60)
        return Ago(nights / 7, "week");
    return nights < 730 ? Ago(nights / 30, "month") : Ago(nights / 365, "year");
}
