#include "platform/ui/ToggleGroup.h"

#include "platform/scene/Description.h"
#include "platform/ui/Toggle.h"

static const ComponentClass<ToggleGroup> registration;

void ToggleGroup::Describe(Description<ToggleGroup>& description) {
    description.Fields<&ToggleGroup::allowsNone>().Operations<&ToggleGroup::SwitchAllOff>();
}

Toggle* ToggleGroup::Active() const {
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle->Value())
            return toggle.Get();
    return nullptr;
}

void ToggleGroup::Join(Toggle& toggle) {
    std::erase_if(toggles, [&](const Ref<Toggle>& known) { return !known || known.Get() == &toggle; });
    toggles.push_back(&toggle);
}

void ToggleGroup::SwitchOthersOff(const Toggle* chosen, bool silently) {
    for (const Ref<Toggle>& other : std::vector(toggles)) {
        if (!other || other.Get() == chosen || !other->Value())
            continue;
        other->Store(false);
        if (!silently)
            other->onValueChanged.Raise(false);
    }
}
