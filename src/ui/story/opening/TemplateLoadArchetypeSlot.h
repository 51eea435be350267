#pragma once

#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Component.h"

class PortraitPanel;
class RectTransform;
class SaveFile;
class Text;
class Toggle;

// A finished campaign: whose it was, how the story called them at its end, and where they stood.
class TemplateLoadArchetypeSlot : public Component {
public:
    static void Describe(Description<TemplateLoadArchetypeSlot>& description);

    void Setup(const Ref<SaveFile>& saveFile);
    void OnLoadArchetypeFromSaveValueChanged(bool state);

private:
    void SetCompassSubtitle(const DialogueTable& choices);
    void SetupCompass(const DialogueTable& choices);

    Ref<Text> title;
    Ref<Text> subtitle;
    Ref<Text> description;
    Ref<PortraitPanel> portrait;
    Ref<Toggle> toggle;
    Ref<RectTransform> compassRectTransform;
    Ref<RectTransform> compassPositionIndicator;
    int gridElementCount = 21;
    Ref<SaveFile> currentSaveFile;
};
