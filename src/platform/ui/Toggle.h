#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

class ToggleGroup;

// A control that is on or off. Its value is stored before anybody hears of it.
class Toggle : public Selectable, public ClickHandler, public SubmitHandler {
public:
    static void Describe(Description<Toggle>& description);

    bool Value() const { return value; }
    // The same value again raises nothing. In a group the one that was on goes off and reports first.
    void SetValue(bool newValue);
    void SetValueSilently(bool newValue);

    ToggleGroup* Group() const { return group.Get(); }

    Event<bool> onValueChanged;

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

protected:
    void OnCreated() override;

private:
    friend class ToggleGroup;

    void Store(bool newValue);

    bool value = false;
    Ref<ToggleGroup> group;
    Ref<SceneObject> mark; // active while this is on
};
