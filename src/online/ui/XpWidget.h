#pragma once

#include "platform/scene/Component.h"

class Slider;
class Text;

// The player's level, and how far the next one is.
class XpWidget : public Component {
public:
    static void Describe(Description<XpWidget>& description);

    void UpdateValues();

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    Ref<Slider> experienceSlider;
    Ref<Text> experienceText; // the player's and the level's; may be left out
    Ref<Text> levelText;
};
