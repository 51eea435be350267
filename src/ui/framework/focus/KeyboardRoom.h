#pragma once

#include "platform/scene/Component.h"

// Moves its object up while somebody types below it with the keyboard on the screen: the field, its error and
// the next field stay in view.
//
// The object hangs on anchors, and nothing else moves it up or down.
class KeyboardRoom : public Component {
public:
    static void Describe(Description<KeyboardRoom>& description);

protected:
    void OnLateFrame() override;

private:
    float FindLift() const;

    float lift = 0.0f;
};
