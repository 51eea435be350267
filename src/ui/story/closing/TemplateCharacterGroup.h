#pragma once

#include "platform/scene/Component.h"

class CompassCharacterGroupData;
class Text;
class Toggle;

// Shows and hides a group of characters on the compass.
class TemplateCharacterGroup : public Component {
public:
    static void Describe(Description<TemplateCharacterGroup>& description);

    void Setup(const Ref<CompassCharacterGroupData>& compassCharacterGroupData);
    void OnCharacterGroupValueChanged(bool state);

private:
    Ref<Text> characterGroupTitle;
    Ref<Toggle> toggle;
    Ref<CompassCharacterGroupData> currentCompassCharacterGroupData;
};
