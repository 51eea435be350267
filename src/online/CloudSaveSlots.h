#pragma once

#include "core/saves/SaveFile.h"

// The copies of saves that a signed-in player keeps in the cloud. There are none while nobody can sign in.
class CloudSaveSlots {
public:
    static bool IsSaveFileUploaded(const Ref<SaveFile>& saveFile);
    // These run on their own and report nothing back.
    static void Upload(const Ref<SaveFile>& saveFile);
    static void Download(const Ref<SaveFile>& saveFile); // replaces the device's copy
    static void Delete(const Ref<SaveFile>& saveFile);
};
