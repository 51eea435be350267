#pragma once

#include "platform/scene/Component.h"

#include <functional>
#include <string>

class SaveFile;
class Toggle;

// Backs a save up to the player's account, or takes it from there. Guests don't see it.
//
// While an answer is awaited it can't be used. Then it shows what the account really has.
class CloudBackupToggle : public Component {
public:
    static void Describe(Description<CloudBackupToggle>& description);

    void Setup(const Ref<SaveFile>& saveFile);

protected:
    void OnCreated() override;

private:
    void OnCloudToggleValueChanged(bool state); // wired to the toggle
    void OnCompleted(const Ref<SaveFile>& saveFile);
    void OnConnectionTested(bool isConnected, bool isWanted, const Ref<SaveFile>& saveFile);

    // An upload took place less than this many minutes ago, which is too short.
    static int RemainingMinutesOnUploadTimer();
    void ConfirmUpload();
    void ConfirmDelete();
    void Confirm(const std::string& question, std::function<void()> onYes);
    void Warn(const std::string& text);

    void Refresh(); // as the account has it
    void SetCloudToggleInteractable(bool isInteractable);

    Ref<Toggle> toggle;

    Ref<SaveFile> currentSaveFile;
    bool isBusy = true;
};
