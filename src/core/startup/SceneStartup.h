#pragma once

#include "platform/scene/Task.h"

#include <string>

// What happens between the load of a scene and the moment at which the game is ready in it.
//
// The work stands in blocks: one that fails is reported, and the next one runs.
class SceneStartup {
public:
    enum class Result {
        Ready,
        NoStory, // there is nothing to play, and the player was told
        Leaving  // the save can't be played: the main menu is on its way
    };

    static Task<Result> Run(std::string sceneName);

private:
    enum class Story { Loaded, Missing, Unreadable };

    // The registries, the story's database, the saves and the records.
    static Task<Story> LoadStory(std::string sceneName);
    static Task<> StartOnlineServices();
    static void StartCounters();
    static void LoadReadLines();
    static void InitializeStartupManager(const std::string& sceneName);
    static Task<> StartSceneManagers();
    static void TellNoStory();
};
