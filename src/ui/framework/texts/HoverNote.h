#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/ui/PointerHandlers.h"

// Shows a note while the pointer rests on what it explains, or while the gamepad has selected that.
// A finger covers what it points at: after a tap the note stays for a while, or until the next tap. Whoever
// leaves the finger there only reads: that is no click.
// The note stands where its panel puts it, or on the other side where the screen ends.
class HoverNote : public Component, public HoverHandler, public SelectionHandler {
public:
    static void Describe(Description<HoverNote>& description);

    void ShowForAWhile();
    // What it explains was used.
    void Hide();
    // Something more urgent needs the place.
    static void HideShown();

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    void OnCreated() override;
    void OnSwitchedOff() override { Hide(); } // it may come back as something else
    void OnLateFrame() override;
    virtual void OnShown(bool /*isShown*/) {}

private:
    void Show();
    void SetShown(bool isShown);
    bool IsTouchedElsewhere() const; // in this frame
    Sequence HideLater();
    Sequence ReadWhileHeld();

    Ref<SceneObject> note;
    glm::vec2 shift{0.0f}; // from where its panel puts it
    Sequence staying;
    Sequence reading;
};
