#pragma once

#include "platform/scene/Component.h"

class Text;

// Enlarges the text beside it as the player has chosen. Headlines keep their size.
class FontSizeChangeHandler : public Component {
public:
    static void Describe(Description<FontSizeChangeHandler>& description);

    void Setup();

protected:
    void OnSwitchedOn() override { Setup(); }
    void OnSwitchedOff() override;

private:
    void OnFontSizeValueChange(float factor);

    Ref<Text> text;
    float defaultFontSize = 0.0f; // 0: the size that the text has at first
    bool isNotApplicable = false;
};
