#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "saves/SaveFile.h"

#include <functional>
#include <optional>
#include <vector>

// Takes the saves of the campaign that is being played: brings the active save up to date with the live game,
// and copies it.
//
// What a full disk refuses is written as soon as there is room, at the latest when the player leaves.
class SaveWriter : public Component {
public:
    struct Request {
        SaveFileType saveFileType;
        int sceneBuildIndexOverride = -1;
        bool waitsForRest = true; // of the story: a save of any other moment lacks what is half done
        Ref<SaveFile> replaced = {};
        std::function<void()> callback = {}; // also when it has failed
    };

    static void Describe(Description<SaveWriter>& description);

    void Save(Request request);
    // At once, and as the active save's record stands.
    void Write(const Request& request);
    bool IsSaving() const { return saving.IsRunning(); }
    // A change that only tells what the player has read or looked at: it doesn't wait for the next save.
    void SaveReading(EntityUpdate update);

    // What the last save was to hold, if it was refused.
    const std::optional<SaveData>& Refused() const { return refused; }
    void ForgetRefused() { refused.reset(); }
    void WriteRefused();

protected:
    void OnApplicationQuit() override { WriteRefused(); }
    // A phone may end the game while it is in the background, and tells nobody.
    void OnApplicationPause(bool isPaused) override {
        if (isPaused)
            WriteRefused();
    }

private:
    Sequence Take(Request request);
    Sequence WriteReading();

    std::optional<SaveData> refused;
    Sequence saving;                   // the latest: those before it are written before it
    std::vector<EntityUpdate> reading; // of this frame
    Sequence writingReading;
};
