#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

#include <string>

class SaveFile;
class Text;

// How many saves the player's account holds, and for a moment what has just become of one. Guests don't see
// it.
class CloudNotes : public Component {
public:
    static void Describe(Description<CloudNotes>& description);

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;

private:
    void UpdateCloudCounter();
    void OnUploadCompleted(const Ref<SaveFile>& saveFile);
    void OnDeleteCompleted(const Ref<SaveFile>& saveFile);
    Sequence ShowCloudInfoText(std::string text);

    Ref<SceneObject> container;
    Ref<Text> counterText;
    Ref<Text> infoText;
    Sequence showing;
};
