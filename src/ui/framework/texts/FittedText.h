#pragma once

#include "platform/scene/Component.h"

class Font;

// Sets the line beside it as small as it must be to fit its place: names that players choose have any length.
class FittedText : public Component {
public:
    static void Describe(Description<FittedText>& description);

protected:
    void OnCreated() override;
    void OnSwitchedOn() override { Fit(); }
    void OnLateFrame() override;

private:
    void Fit();

    // For which it was fitted, and how large it is since.
    float room = 0.0f;
    float fittedSize = 0.0f;
    const Font* font = nullptr;
};
