#pragma once

#include "platform/scene/Event.h"
#include "platform/ui/Selectable.h"

class ToggleGroup;

// A control that is on or off. Its value is stored before anybody hears of it.
class Toggle : public Selectable, public ClickHandler, public SubmitHandler {
public:
    static void Describe(Description<Toggle>& description);
    ~Toggle() override;

    bool IsOn() const { return isOn; }
    // The same value again raises nothing; in a group others go off first.
    void SetOn(bool value);
    void SetOnSilently(bool value);

    ToggleGroup* Group() const { return group.Get(); }
    void SetGroup(Ref<ToggleGroup> newGroup);

    Event<bool> onValueChanged;

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

protected:
    void OnCreated() override;
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    friend class ToggleGroup;

    void Store(bool value);
    void Flip();

    bool isOn = false;
    Ref<ToggleGroup> group;
    Ref<Graphic> mark; // visible while on
};
