#pragma once

#include "online/cloud/CloudSaveSlots.h"
#include "platform/cloud/CloudServer.h"
#include "platform/scene/Task.h"

#include <string>
#include <vector>

// The slots of whoever is signed in, as the server last had them, and what it is asked to do with them.
//
// A request throws std::runtime_error where it fails, and where its player has left meanwhile: what follows
// it would be done to the next one's account.
class AccountSlots {
public:
    static bool HasAccount(); // guests have none

    // As they are before the server has answered.
    static std::vector<CloudSaveSlot> Make();

    static const std::vector<CloudSaveSlot>& All();
    static bool AreRead();
    static void ForgetOthers(); // those of somebody who was signed in before

    // With a copy of that save.
    static const CloudSaveSlot* Find(const std::string& fileName);
    static const CloudSaveSlot* FindEmpty();

    static Task<> Read();
    static Task<> Upload(CloudSaveSlot slot, Ref<SaveFile> saveFile);
    static Task<> Empty(CloudSaveSlot slot);
    static Task<CloudBackup> Fetch(CloudSaveSlot slot);
};
