#include "ui/menus/options/LightingChangeHandler.h"

#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "ui/menus/options/OptionsManager.h"

static const ComponentClass<LightingChangeHandler> registration;

void LightingChangeHandler::Describe(Description<LightingChangeHandler>& description) {
    description.Fields<&LightingChangeHandler::lowQuality, &LightingChangeHandler::highQuality>();
}

void LightingChangeHandler::Setup() {
    const Ref<OptionsManager> options = OptionsManager::Find();
    if (!options)
        return;
    options->RegisterToOnLightingQualityChanged(this, &LightingChangeHandler::OnLightingQualityChange);
    OnLightingQualityChange(options->LightingQuality());
}

void LightingChangeHandler::OnSwitchedOff() {
    if (const Ref<OptionsManager> options = OptionsManager::Find())
        options->UnregisterFromOnLightingQualityChanged(this,
                                                        &LightingChangeHandler::OnLightingQualityChange);
}

void LightingChangeHandler::OnLightingQualityChange(LightingQualityState quality) {
    lowQuality->SetActive(quality == LightingQualityState::Low);
    highQuality->SetActive(quality == LightingQualityState::High);
}
