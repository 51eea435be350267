#pragma once

#include "core/audio/AudioManager.h"
#include "platform/ui/PointerHandlers.h"

// Gives a control its sounds: one for the click, one when the mouse or the gamepad's focus comes to it.
class UISoundEffectHandler : public Component,
                             public ClickHandler,
                             public SubmitHandler,
                             public HoverHandler,
                             public SelectionHandler {
public:
    static void Describe(Description<UISoundEffectHandler>& description);

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent&) override {}
    void OnSelect() override;
    void OnDeselect() override {}

private:
    bool click = true;
    AudioManager::UISFXTrackName clickSfx = AudioManager::UISFXTrackName::Click;
    bool hover = true;
    AudioManager::UISFXTrackName hoverSfx = AudioManager::UISFXTrackName::Hover;
};
