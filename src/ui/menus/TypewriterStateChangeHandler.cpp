#include "ui/menus/TypewriterStateChangeHandler.h"

#include "core/startup/Managers.h"
#include "platform/scene/Description.h"
#include "platform/ui/Typewriter.h"

static const ComponentClass<TypewriterStateChangeHandler> registration("TypewriterStateChangeHandler");

static Ref<OptionsManager> FindOptions() {
    const Ref<Managers> managers = Managers::Instance();
    return managers ? managers->OptionsManager() : nullptr;
}

void TypewriterStateChangeHandler::Describe(Description<TypewriterStateChangeHandler>&) {}

void TypewriterStateChangeHandler::Setup() {
    const Ref<OptionsManager> options = FindOptions();
    if (!options)
        return;
    options->RegisterToOnTypewriterStateChanged(this, &TypewriterStateChangeHandler::OnTypewriterStateChange);
    OnTypewriterStateChange(options->Typewriter());
}

void TypewriterStateChangeHandler::OnSwitchedOff() {
    if (const Ref<OptionsManager> options = FindOptions())
        options->UnregisterFromOnTypewriterStateChanged(
            this, &TypewriterStateChangeHandler::OnTypewriterStateChange);
}

void TypewriterStateChangeHandler::OnTypewriterStateChange(OptionsManager::TypewriterState state) {
    Object().Get<Typewriter>()->SetRevealing(state == OptionsManager::TypewriterState::On);
}
