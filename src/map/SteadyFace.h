#pragma once

#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

// Keeps the turns of the parent, or of what the scene names, from an object: a medallion goes on facing the
// player while its token spins.
class SteadyFace : public Component {
public:
    static void Describe(Description<SteadyFace>& description);

    void OnCreated() override;
    void OnLateFrame() override;

private:
    Ref<SceneObject> turning;
    glm::vec3 rotation{0.0f}; // as the scene placed it
};
