#pragma once

#include "core/audio/AudioManager.h"
#include "platform/ui/PointerHandlers.h"

// Gives a control its sounds: one for the click, one when the mouse or the gamepad's focus comes to it.
//
// Every button and toggle gets one by itself. A panel file names it only where the sounds differ.
class UISoundEffectHandler : public Component,
                             public PressHandler,
                             public ClickHandler,
                             public SubmitHandler,
                             public HoverHandler,
                             public SelectionHandler {
public:
    static void Describe(Description<UISoundEffectHandler>& description);
    // To all of the scene that have none, templates included.
    static void AddToControls();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent&) override {}
    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;
    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent&) override {}
    void OnSelect() override;
    void OnDeselect() override {}

private:
    bool CanBeUsed() const;

    bool click = true;
    AudioManager::UISFXTrackName clickSfx = AudioManager::UISFXTrackName::Click;
    bool hover = true;
    AudioManager::UISFXTrackName hoverSfx = AudioManager::UISFXTrackName::Hover;
    bool isAnswering = true; // when it was pressed: the click may have switched it off since
};
