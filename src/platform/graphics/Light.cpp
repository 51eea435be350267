#include "platform/graphics/Light.h"

#include "platform/graphics/Material.h"
#include "platform/graphics/Renderer.h"
#include "platform/graphics/Sight.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"

#include <vector>

static const ComponentClass<Light> registration;

namespace {

std::vector<const Light*> lights;

} // namespace

Light::Effects Light::effects;

void Light::Describe(Description<Light>& description) {
    description.Fields<&Light::lamp, &Light::around, &Light::reach, &Light::radius>();
}

const Light* Light::Main() {
    if (lights.empty() || !Renderer::Current().CanShine())
        return nullptr;
    const bool isPlain = lights.front()->reach == 0.0f && effects == Effects();
    return isPlain ? nullptr : lights.front();
}

bool Light::Replaces(const Material& material) {
    return effects.shadowPixels > 0 && material.Shader() == "paintedShadow" && Main();
}

void Light::OnSwitchedOn() {
    lights.push_back(this);
}

void Light::OnSwitchedOff() {
    std::erase(lights, this);
}

glm::vec3 Light::Aim() const {
    const glm::vec3 place = Transform().Position();
    const glm::vec3 way = Transform().Forward();
    return place - way * (place.y / way.y);
}

void Light::AddTo(Sight& sight) const {
    sight.Add(Transform().WorldMatrix());
    sight.Add(lamp);
    sight.Add(around);
    sight.Add(glm::vec4(reach, radius, effects.hasContacts, effects.isGraded));
    sight.Add(static_cast<long long>(effects.shadowPixels));
}
