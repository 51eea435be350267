#pragma once

#include "platform/scene/Component.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

class LayoutGroup;

// What is different on phones and tablets: whether its object is there, and how large and how wide apart
// things are.
class MobileHandler : public Component {
public:
    enum class Presence { Everywhere, OnlyOnMobile, NeverOnMobile };

    static void Describe(Description<MobileHandler>& description);

protected:
    void OnCreated() override;

private:
    static constexpr glm::vec4 unset{-1.0f};

    Presence presence = Presence::Everywhere;
    glm::vec2 size{0.0f};       // instead of its own; 0 leaves it
    glm::vec4 margins = unset;  // the same, of one that is stretched
    float scaleFactor = 1.0f;   // of the whole object, or of all that is on this canvas
    float spacingFactor = 1.0f; // of the row or column beside it
};
