#pragma once

#include "platform/scene/Task.h"
#include "saves/SaveFile.h"

#include <functional>
#include <string>

// Changes an account's backups behind the game: one operation after another, in the order of calls.
class BackupQueue {
public:
    struct Operation {
        Task<> (*work)(Ref<SaveFile>);
        Ref<SaveFile> saveFile = {};
        std::function<void()> onEnded = {};  // also when it has failed
        std::function<void()> callback = {}; // after that, for the caller
        std::string player = {};             // set by Add; it is left out if somebody else has signed in
    };

    // Does nothing if the same operation already waits.
    static void Add(Operation operation);

    // Whether a save is on its way to the cloud. It counts for a few seconds only: a server may never answer.
    static bool IsSending();
};
