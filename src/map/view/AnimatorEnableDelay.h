#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>

// Lets the model of an event appear a moment after its token, so that not all begin to move at once.
class AnimatorEnableDelay : public Component {
public:
    static void Describe(Description<AnimatorEnableDelay>& description);

protected:
    void OnSwitchedOn() override;
    void OnFrame() override;

private:
    void Show(bool isShown) const;

    glm::vec2 randomRange{0.0f}; // seconds, from and to
    Ref<SceneObject> eventToken;
    Ref<SceneObject> fakeShadow;
    float randomDelay = 0.0f;
};
