#pragma once

#include "platform/scene/Component.h"
#include "ui/menus/options/GraphicOptionsPreset.h"

class SceneObject;

// Switches between two set-ups of light as the player has chosen.
class LightingChangeHandler : public Component {
public:
    static void Describe(Description<LightingChangeHandler>& description);

    void Setup();

protected:
    void OnSwitchedOn() override { Setup(); }
    void OnSwitchedOff() override;

private:
    void OnLightingQualityChange(LightingQualityState quality);

    Ref<SceneObject> lowQuality;
    Ref<SceneObject> highQuality;
};
