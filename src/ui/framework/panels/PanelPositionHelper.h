#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <vector>

class RectTransform;
class Transform;

// Puts interface panels over places of the map. Without a main camera they stay where they are.
class PanelPositionHelper {
public:
    // A panel, and the place of the world where it belongs.
    struct Placement {
        RectTransform* panel;
        glm::vec3 position;
    };

    static void ShowOnTransform(RectTransform& panel, const Transform& target, glm::vec2 offset);
    // A place of the world, and how far from it.
    static void ShowOnPosition(RectTransform& panel, const glm::vec3& targetPosition, glm::vec2 offset);
    // All those of one holder at once: one by one, each would have the others arranged again.
    static void ShowOnPositions(const RectTransform& holder, const std::vector<Placement>& placements);
};
