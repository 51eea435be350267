#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class RectTransform;
class Transform;

// Puts interface panels over places of the map. Without a main camera they stay where they are.
class PanelPositionHelper {
public:
    static void ShowOnTransform(RectTransform& panel, const Transform& target, glm::vec2 offset);
    // A place of the world, and how far from it.
    static void ShowOnPosition(RectTransform& panel, const glm::vec3& targetPosition, glm::vec2 offset);
};
