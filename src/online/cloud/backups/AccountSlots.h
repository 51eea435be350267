#pragma once

#include "online/cloud/CloudSaveSlots.h"
#include "platform/cloud/CloudServer.h"
#include "platform/scene/Task.h"

#include <string>
#include <vector>

// The slots of whoever is signed in, as the server last told them, and the requests that change them.
//
// A request throws std::runtime_error if it fails, or if its player has signed out meanwhile: the next steps
// would change somebody else's account.
class AccountSlots {
public:
    // All five, empty: enough to ask SlotMemory about them before the server has answered.
    static std::vector<CloudSaveSlot> Make();

    static const std::vector<CloudSaveSlot>& All();
    static bool AreRead();
    static void ForgetOthers(); // those of somebody who was signed in before

    // The slot with a copy of that save.
    static const CloudSaveSlot* Find(const std::string& fileName);
    static const CloudSaveSlot* FindEmpty();

    static Task<> Read();
    static Task<> Upload(CloudSaveSlot slot, Ref<SaveFile> saveFile);
    static Task<> Empty(CloudSaveSlot slot);
    static Task<CloudBackup> Fetch(CloudSaveSlot slot);
};
