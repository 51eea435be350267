#pragma once

#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

// Keeps the parent's turns from an object: a medallion goes on facing the player while its token spins.
class SteadyFace : public Component {
public:
    static void Describe(Description<SteadyFace>&) {}

    void OnCreated() override;
    void OnLateFrame() override;

private:
    glm::vec3 rotation{0.0f}; // as the scene placed it
};
