#include "online/ui/XpWidget.h"

#include "online/cloud/RemoteConfigData.h"
#include "online/cloud/UserDataObject.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"

static const ComponentClass<XpWidget> registration;

void XpWidget::Describe(Description<XpWidget>& description) {
    description.Fields<&XpWidget::experienceSlider, &XpWidget::experienceText, &XpWidget::levelText>();
}

void XpWidget::OnSwitchedOn() {
    UserDataObject::PublicUser().Follow(this, &XpWidget::UpdateValues);
    UpdateValues();
}

void XpWidget::OnSwitchedOff() {
    UserDataObject::PublicUser().Unfollow(this, &XpWidget::UpdateValues);
}

void XpWidget::UpdateValues() {
    if (!RemoteConfigData::IsInitialized())
        return;
    const int level = UserDataObject::PublicUser().Level();
    const int experience = UserDataObject::PublicUser().Experience();
    levelText->SetText("Level " + std::to_string(level));
    const RemoteConfigData::LevelConfig* current = RemoteConfigData::FindLevel(level);
    if (!current) {
        Console::Error("Cant find level config for the level: " + std::to_string(level));
        return;
    }
    const RemoteConfigData::LevelConfig* previous = RemoteConfigData::FindLevel(level - 1);
    experienceSlider->SetRange(previous ? static_cast<float>(previous->requiredExperience) : 0.0f,
                               static_cast<float>(current->requiredExperience));
    experienceSlider->SetValue(static_cast<float>(experience));
    if (experienceText)
        experienceText->SetText(std::to_string(experience) + " / " +
                                std::to_string(current->requiredExperience));
}
