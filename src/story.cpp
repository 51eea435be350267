// Checks the story for its writers: `./story --help`.

#include "checks/ArticyDiagnostics.h"
#include "checks/StoryReview.h"
#include "core/settings/BuildConfiguration.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/export/ArticyToJSONMigration.h"
#include "narrative/export/JSONDataManager.h"
#include "online/services/AchievementCSVConverter.h"
#include "online/services/AchievementData.h"
#include "platform/assets/Assets.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/scene/SceneFile.h"

#include <cstdio>
#include <stdexcept>
#include <string_view>

static constexpr const char* storyFolder = "assets/story";

static void TellMistakes(const StoryReview& review) {
    for (const StoryMistake& mistake : review.mistakes)
        std::fputs(mistake.TextWithLine().c_str(), stdout);
    if (review.mistakeCount == 0)
        std::printf("The story has no mistakes: %zu records, %zu conversations.\n",
                    review.story->actors.size(), review.story->conversations.size());
    else
        std::printf("%zu mistake%s\n", review.mistakeCount, review.mistakeCount == 1 ? "" : "s");
}

// Writes the story, reads it again and compares.
static void Export(const std::string& folder) {
    ArticyToJSONMigration migration(folder);
    migration.Migrate();
    ExportedRecords exported = migration.Records();
    ExportedRecords imported = JSONDataManager::LoadDataFromJSON(folder);
    for (const std::string& file : exported.DifferencesTo(imported))
        throw std::runtime_error(folder + "/Entities/" + file +
                                 ".json reads differently than it was written");
    std::printf("The story stands in %s.\n", folder.c_str());
}

static int Run(int count, char** arguments) {
    const std::string_view option = count > 1 ? arguments[1] : "";
    const bool isExport = option == "--export" && count == 3;
    if (count > 1 && !isExport && !(count == 2 && (option == "--report" || option == "--achievements"))) {
        std::fputs("story: see ./story --help\n", stderr);
        return 2;
    }
    if (option == "--achievements") {
        const auto achievements = Assets::LoadGroup<AchievementData>("achievements");
        std::fputs(AchievementCSVConverter::ConvertAchievementDataToCSV(achievements).c_str(), stdout);
        return 0;
    }
    const StoryReview review = StoryReview::OfFolder(storyFolder);
    TellMistakes(review);
    if (review.story && option == "--report") {
        ArticyDataManager::Initialize(BuildConfiguration::Instance()->sceneConfigurations.at(1).sceneName);
        std::fputs(ArticyDiagnostics::RunDiagnostics(*review.story).c_str(), stdout);
    }
    if (review.story && isExport)
        Export(arguments[2]);
    return review.mistakeCount == 0 ? 0 : 1;
}

int main(int count, char** arguments) {
    try {
        return Run(count, arguments);
    } catch (const SceneFileError& error) {
        std::fprintf(stderr, "assets/%s\n", error.what());
        return 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "story: %s\n", error.what());
        return 1;
    }
}
