#include "map/Fingers.h"

#include "platform/input/Input.h"

#include <glm/geometric.hpp>

bool Fingers::ArePinching() {
    return Input::Touches().size() >= 2;
}

float Fingers::PinchStep() {
    const Input::Touch& first = Input::Touches()[0];
    const Input::Touch& second = Input::Touches()[1];
    const float before = glm::distance(first.position - first.movement, second.position - second.movement);
    const float now = glm::distance(first.position, second.position);
    if (now == before)
        return 0.0f;
    return now > before ? -1.0f : 1.0f;
}
