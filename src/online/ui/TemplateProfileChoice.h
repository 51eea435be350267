#pragma once

#include "online/ui/ProfileChoices.h"

class CataloguePicture;
class Toggle;

// A picture or an affiliation that the player may choose, under a lock until it is unlocked.
class TemplateProfileChoice : public Component {
public:
    static void Describe(Description<TemplateProfileChoice>& description);

    void Setup(const Ref<ProfileChoices>& page, const ProfileChoices::Choice& offered, bool isChosen);

private:
    void OnValueChanged(bool isOn);

    Ref<Toggle> toggle;
    Ref<CataloguePicture> picture;
    Ref<Text> title; // may be left out
    Ref<SceneObject> lockedRectTransform;
    Ref<ProfileChoices> choices;
    ProfileChoices::Choice choice;
};
