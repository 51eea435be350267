#pragma once

#include "platform/scene/Task.h"
#include "saves/SaveFile.h"

#include <functional>
#include <string>

// What is done to an account's backups, behind the game: one after another, in the order of calls.
class BackupQueue {
public:
    struct Operation {
        Task<> (*work)(Ref<SaveFile>);
        Ref<SaveFile> saveFile = {};
        std::function<void()> onEnded = {};  // also when it has failed
        std::function<void()> callback = {}; // after that, for whoever waits for this very one
        std::string player = {};             // set by Add: it is done to no other one's account
    };

    // Once where the same already waits.
    static void Add(Operation operation);
};
