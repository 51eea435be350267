#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/PointerHandlers.h"

// Shows a note while the pointer rests on what it explains, or while the gamepad has selected that.
class HoverNote : public Component, public HoverHandler, public SelectionHandler {
public:
    static void Describe(Description<HoverNote>& description);

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnSelect() override;
    void OnDeselect() override;

protected:
    void OnCreated() override;

private:
    Ref<SceneObject> note;
};
