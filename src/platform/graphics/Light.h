#pragma once

#include "platform/graphics/Color.h"
#include "platform/scene/Component.h"

#include <glm/vec3.hpp>

class Material;
class Sight;

// A lamp where its object is, above all things of the world, and whatever light there is besides. Materials
// know nothing of it: the renderer lays it over the picture that a camera has seen.
class Light : public Component {
public:
    // How much of it the player wants to see.
    struct Effects {
        int shadowPixels = 0;     // a side of the picture that holds what the lamp sees; 0 for no shadows
        bool hasContacts = false; // where things touch it is darker
        bool isGraded = false;    // as old paper looks: warm, with its grain, and darker towards the edges

        bool operator==(const Effects&) const = default;
    };
    static Effects effects;

    static void Describe(Description<Light>& description);

    // The one that shines on the world. None where it can't be drawn, or shines everywhere the same and the
    // player wants no effects.
    static const Light* Main();
    // Whether this is a shadow that is only painted, and there are real ones.
    static bool Replaces(const Material& material);

    // The place on the ground to which the lamp is turned.
    glm::vec3 Aim() const;
    void AddTo(Sight& sight) const;

    Color lamp{0.44f, 0.44f, 0.44f};   // where it is turned to
    Color around{0.56f, 0.56f, 0.56f}; // everywhere, also in the shadows
    float reach = 0.0f;                // so far from there half of the lamp's light is left; 0 for all of it
    float radius = 0.1f;               // the larger the lamp, the softer the shadows

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;
};
