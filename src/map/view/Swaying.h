#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

// Lies on the waves: it rolls from side to side, in steps that can be seen, as a map that moves in every
// frame is never at rest.
class Swaying : public Component {
public:
    static void Describe(Description<Swaying>& description);

    void LieStill();

protected:
    void OnSwitchedOn() override { rolling = Roll(); }
    void OnSwitchedOff() override { rolling.Stop(); }

private:
    Sequence Roll();

    float angle = 5.0f;
    float stepSeconds = 0.7f;
    bool isStill = false;
    Sequence rolling;
};
