#pragma once

#include "core/VelmarchControls.h"
#include "platform/scene/Component.h"

// The player's buttons, as a part of the interface hears them: not while something lies on it.
//
//   PanelButtons buttons;                                                          // a member
//   buttons.Hear(buttons.UI().Unminimize(), this, &ContinueCenterPanel::OnUnminimize);   // in OnCreated
//
// Who hears a press is settled before anybody does: what a press closes doesn't open the way for the same
// press.
class PanelButtons {
public:
    VelmarchControls::UIActions& UI() { return controls.UI(); }
    VelmarchControls::MapActions& Map() { return controls.Map(); }

    // The method takes the action, or nothing.
    template <typename Part, typename... Parameters>
    void Hear(InputAction& action, Part* part, void (Part::*answer)(Parameters...)) {
        action.Performed().Add(part, [part, answer](const InputAction& pressed) {
            if (IsCovered(*part))
                return;
            if constexpr (sizeof...(Parameters) > 0)
                (part->*answer)(pressed);
            else
                (part->*answer)();
        });
        Enable();
    }

    // A picture lies over everything, or a gamepad is just taken up.
    static bool AreAsleep();

private:
    static bool IsCovered(const Component& part);
    void Enable();

    VelmarchControls controls;
};
