#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"

// Lies on the waves: it rolls from side to side while the player touches something, in steps that can be
// seen, as each one draws the whole map.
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
    double nextStep = 0.0; // in the time of decoration
    bool isStill = false;
    Sequence rolling;
};
