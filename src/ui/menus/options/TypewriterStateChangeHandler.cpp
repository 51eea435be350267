#include "ui/menus/options/TypewriterStateChangeHandler.h"

#include "platform/scene/Description.h"
#include "platform/ui/Typewriter.h"

static const ComponentClass<TypewriterStateChangeHandler> registration;

void TypewriterStateChangeHandler::Describe(Description<TypewriterStateChangeHandler>&) {}

void TypewriterStateChangeHandler::Setup() {
    const Ref<OptionsManager> options = OptionsManager::Find();
    if (!options)
        return;
    options->RegisterToOnTypewriterStateChanged(this, &TypewriterStateChangeHandler::OnTypewriterStateChange);
    OnTypewriterStateChange(options->Typewriter());
}

void TypewriterStateChangeHandler::OnSwitchedOff() {
    if (const Ref<OptionsManager> options = OptionsManager::Find())
        options->UnregisterFromOnTypewriterStateChanged(
            this, &TypewriterStateChangeHandler::OnTypewriterStateChange);
}

void TypewriterStateChangeHandler::OnTypewriterStateChange(OptionsManager::TypewriterState state) {
    Object().Get<Typewriter>()->SetRevealing(state == OptionsManager::TypewriterState::On);
}
