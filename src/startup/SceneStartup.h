#pragma once

#include "platform/scene/Task.h"

#include <string>

// What happens between the load of a scene and the moment at which the game is ready in it.
//
// The work stands in blocks: one that fails is reported, and the next one runs.
class SceneStartup {
public:
    // False when there is no story to play, and the player was told.
    static Task<bool> Run(std::string sceneName);

private:
    // The registries, the story's database, the saves and the records. False without a database.
    static Task<bool> LoadStory(std::string sceneName);
    static void StartOnlineServices();
    static void InitializeStartupManager(const std::string& sceneName);
    static Task<> StartSceneManagers();
    static void TellNoStory();
};
