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

    float largest = 0.0f; // as its file and the player's options have it
    float room = 0.0f;    // for which it was fitted
    float fitted = 0.0f;
    const Font* font = nullptr;
};
