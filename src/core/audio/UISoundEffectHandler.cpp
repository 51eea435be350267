#include "core/audio/UISoundEffectHandler.h"

#include "core/GameManager.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "util/Managers.h"

using TrackName = AudioManager::UISFXTrackName;

static const ComponentClass<UISoundEffectHandler> registration;

void UISoundEffectHandler::Describe(Description<UISoundEffectHandler>& description) {
    using Self = UISoundEffectHandler;
    description.Fields<&Self::click, &Self::clickSfx, &Self::hover, &Self::hoverSfx>();
}

static void Play(TrackName sound) {
    const Ref<Managers> managers = Managers::Instance();
    if (const Ref<AudioManager> audio = managers ? managers->AudioManager() : nullptr)
        audio->PlayUISFX(sound);
}

void UISoundEffectHandler::AddToControls() {
    for (const Selectable* control : Scenes::FindAll<Selectable>()) {
        const bool isPressed = dynamic_cast<const Button*>(control) || dynamic_cast<const Toggle*>(control);
        if (isPressed && !control->Object().Get<UISoundEffectHandler>())
            control->Object().Add<UISoundEffectHandler>();
    }
}

bool UISoundEffectHandler::CanBeUsed() const {
    const Selectable* control = Object().Get<Selectable>();
    return !control || control->CanInteract();
}

void UISoundEffectHandler::OnPointerDown(const PointerEvent&) {
    isAnswering = CanBeUsed();
}

void UISoundEffectHandler::OnPointerClick(const PointerEvent&) {
    if (click && isAnswering)
        Play(clickSfx);
}

void UISoundEffectHandler::OnSubmit() {
    if (click)
        Play(clickSfx);
}

void UISoundEffectHandler::OnPointerEnter(const PointerEvent& event) {
    if (hover && !event.isTouch && !GameManager::IsCurrentInputGamepad() && CanBeUsed())
        Play(hoverSfx);
}

void UISoundEffectHandler::OnSelect() {
    if (hover && GameManager::IsCurrentInputGamepad())
        Play(hoverSfx);
}
