#pragma once

#include "platform/dialogue/StoryMistake.h"

#include <cstddef>
#include <memory>
#include <string>
#include <vector>

class DialogueDatabase;

// Everything that is wrong in a story, as its writers are told and the tests expect it.
//
// First the files are read, then what they say is checked, then it is played. A stage that finds something is
// the last: the rest would only be consequences.
struct StoryReview {
    // With the files beside the folder that speak of the story.
    static StoryReview OfFolder(const std::string& folder);
    static StoryReview OfFiles(const std::vector<std::string>& paths);

    std::vector<StoryMistake> mistakes;            // the first ones
    std::size_t mistakeCount = 0;                  // of all
    std::shared_ptr<const DialogueDatabase> story; // none when it can't be read
};
