#include "map/view/Swaying.h"

#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/DecorationTime.h"

static const ComponentClass<Swaying> registration;

void Swaying::Describe(Description<Swaying>& description) {
    description.Fields<&Swaying::angle, &Swaying::stepSeconds>().Operations<&Swaying::LieStill>();
}

void Swaying::LieStill() {
    isStill = true;
    rolling.Stop();
}

Sequence Swaying::Roll() {
    while (!isStill) {
        for (const float side : {1.0f, 0.0f, -1.0f, 0.0f}) {
            nextStep = DecorationTime::Seconds() + static_cast<double>(stepSeconds);
            co_await Until([this] { return DecorationTime::Seconds() >= nextStep; });
            glm::vec3 rotation = Transform().LocalRotation();
            rotation.z = side * angle;
            Transform().SetLocalRotation(rotation);
        }
    }
}
