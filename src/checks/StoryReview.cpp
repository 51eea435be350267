#include "checks/StoryReview.h"

#include "checks/FilesBeside.h"
#include "checks/GameScenes.h"
#include "checks/StoryCheck.h"
#include "checks/StoryPlay.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/StoryReader.h"

#include <functional>
#include <optional>
#include <utility>

static StoryReview Review(const std::function<DialogueDatabase()>& read, const std::string& folder = "") {
    GameScenes::Functions(); // makes scenes, so before there is one
    StoryReview review;
    std::optional<FilesBeside> filesBeside;
    try {
        DialogueDatabase story = read();
        if (!folder.empty())
            filesBeside.emplace(folder, story);
        review.story = std::make_shared<const DialogueDatabase>(std::move(story));
    } catch (const StoryError& error) {
        review.mistakes = error.mistakes;
        review.mistakeCount = error.mistakes.size();
        return review;
    }
    DialogueState::Reset();
    DialogueState::AddDatabase(review.story);
    DialogueState::ResetKeepingDatabases();

    StoryFindings findings(*review.story);
    StoryCheck check(*review.story, findings); // the findings know what there is from it
    check.Run();
    if (filesBeside)
        filesBeside->Check(check, findings);
    if (findings.Count() == 0)
        StoryPlay(review.story, findings).Run();
    DialogueState::ResetKeepingDatabases(); // as if nobody had played
    review.mistakes = findings.Tell();
    review.mistakeCount = findings.Count();
    return review;
}

StoryReview StoryReview::OfFolder(const std::string& folder) {
    return Review([&] { return StoryReader::ReadFolder(folder); }, folder);
}

StoryReview StoryReview::OfFiles(const std::vector<std::string>& paths) {
    return Review([&] { return StoryReader::ReadFiles(paths); });
}
