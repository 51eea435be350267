#pragma once

#include "platform/scene/Sequence.h"

#include <functional>
#include <string>

// What the story's records and the saves ask of the running game.
//
// startup/StoryAnswers.cpp has the game's answers, ./story and tests have their own. What nobody has answered
// reads as below.
struct StoryHost {
    static StoryHost& Instance();

    // Keeps a changed field for the active save.
    std::function<void(const std::string& nameInDatabase, const std::string& fieldName,
                       const std::string& fieldValue)>
        addEntityUpdate = [](const auto&, const auto&, const auto&) {};
    // The same change only tells what the player has read or looked at.
    std::function<void(const std::string& nameInDatabase, const std::string& fieldName,
                       const std::string& fieldValue)>
        saveReading = [](const auto&, const auto&, const auto&) {};

    std::function<bool()> isInMainMenu = [] { return false; };
    std::function<int()> currentTurnNo = [] { return 0; };
    std::function<int()> currentStepNo = [] { return 0; };
    // No part of the story runs, and nothing is half done. The second one waits for that.
    std::function<bool()> isAtRest = [] { return true; };
    std::function<Sequence()> rest = [] { return Sequence(); };

    std::function<bool(const std::string& achievementId)> isAchievementUnlocked = [](const auto&) {
        return false;
    };

    // An operation is over: no longer in progress, its tokens off the map, deployed units back in the pool,
    // and nothing of it in the save.
    std::function<void()> endOperation = [] {};
};
