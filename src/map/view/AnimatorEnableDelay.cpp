#include "map/view/AnimatorEnableDelay.h"

#include "core/GameManager.h"
#include "map/view/Swaying.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/scene/Description.h"
#include "platform/scene/Time.h"
#include "ui/framework/looks/Whim.h"

#include <glm/common.hpp>

static const ComponentClass<AnimatorEnableDelay> registration;

void AnimatorEnableDelay::Describe(Description<AnimatorEnableDelay>& description) {
    description.Fields<&AnimatorEnableDelay::randomRange, &AnimatorEnableDelay::eventToken,
                       &AnimatorEnableDelay::fakeShadow>();
}

void AnimatorEnableDelay::OnSwitchedOn() {
    randomDelay = glm::mix(randomRange.x, randomRange.y, Whim::Share());
    Show(false);
}

void AnimatorEnableDelay::OnFrame() {
    if (GameManager::IsPaused())
        return;
    randomDelay -= static_cast<float>(Time::DeltaSeconds());
    if (randomDelay <= 0.0f)
        Show(true);
}

void AnimatorEnableDelay::Show(bool isShown) const {
    for (const Ref<SceneObject>& part : {eventToken, fakeShadow}) {
        if (MeshRenderer* renderer = part->Get<MeshRenderer>())
            renderer->SetEnabled(isShown);
        if (Swaying* animator = part->Get<Swaying>())
            animator->SetEnabled(isShown);
    }
}
