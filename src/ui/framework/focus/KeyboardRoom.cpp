#include "ui/framework/focus/KeyboardRoom.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Time.h"
#include "platform/ui/InputField.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/ScreenKeyboard.h"

#include <algorithm>
#include <cmath>

static const ComponentClass<KeyboardRoom> registration;

namespace {

constexpr float roomBelowField = 160.0f; // the error, and the next field with its name or the buttons
constexpr float roomAboveField = 40.0f;  // the field's own name
constexpr float speed = 14.0f;           // how much of the way a second takes

} // namespace

void KeyboardRoom::Describe(Description<KeyboardRoom>&) {}

void KeyboardRoom::OnLateFrame() {
    constexpr float smallest = 0.01f; // less comes from rounding, and would never end
    const float wanted = FindLift();
    if (std::abs(wanted - lift) < smallest)
        return;
    RectTransform& rect = RectTransform::Of(Object());
    const float rest = rect.AnchoredPosition().y - lift;
    const float missing = wanted - lift;
    lift = std::abs(missing) < 1.0f
               ? wanted
               : lift + missing * std::min(1.0f, speed * static_cast<float>(Time::DeltaSeconds()));
    rect.SetAnchoredPosition({rect.AnchoredPosition().x, rest + lift});
}

// Counted from where the object rests.
float KeyboardRoom::FindLift() const {
    const InputField* field = InputField::Active();
    const RectTransform* parent = RectTransform::Of(Object()).ParentRect();
    if (!ScreenKeyboard::IsOpen() || !field || !field->Object().IsBelow(Object()) || !parent)
        return 0.0f;
    const Rectangle typed = field->WrittenLine();
    const float keys = parent->FromScreen({0.0f, ScreenKeyboard::TopEdge()}).y;
    const float bottom = parent->FromScreen(typed.low).y - lift;
    const float top = parent->FromScreen(typed.high).y - lift;
    const float highest = parent->Area().high.y - roomAboveField - top;
    return std::clamp(keys + roomBelowField - bottom, 0.0f, std::max(highest, 0.0f));
}
