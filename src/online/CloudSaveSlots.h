#pragma once

#include "core/saves/SaveFile.h"

// The copies of saves that a signed-in player keeps in the cloud. There are none while nobody can sign in.
class CloudSaveSlots {
public:
    static bool IsSaveFileUploaded(const Ref<SaveFile>& saveFile);
    // Both run on their own and report nothing back.
    static void Upload(const Ref<SaveFile>& saveFile);
    static void Delete(const Ref<SaveFile>& saveFile);
};
