#include "map/SteadyFace.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Transform.h"

static const ComponentClass<SteadyFace> registration;

void SteadyFace::Describe(Description<SteadyFace>& description) {
    description.Fields<&SteadyFace::turning>();
}

void SteadyFace::OnCreated() {
    rotation = Transform().LocalRotation();
}

// Tokens turn about the vertical only, which is applied last.
void SteadyFace::OnLateFrame() {
    const float turned = (turning ? turning.Get() : Object().Parent())->Transform().LocalRotation().y;
    Transform().SetLocalRotation(rotation - glm::vec3(0.0f, turned, 0.0f));
}
