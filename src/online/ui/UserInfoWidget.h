#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <vector>

class CataloguePicture;
class Text;

// Who the player is: the left side of the personnel file.
class UserInfoWidget : public Component {
public:
    static void Describe(Description<UserInfoWidget>& description);

    // As screens say it. What is made up for somebody who has chosen no name isn't shown.
    static std::string NameOfPlayer();

    void Setup();
    // Only account holders can change name, picture and affiliation.
    void SetEditButtonsEnabled(bool enable);

protected:
    void OnSwitchedOn() override;
    void OnSwitchedOff() override;

private:
    std::vector<Ref<SceneObject>> editButtons;
    Ref<CataloguePicture> profileImage;
    Ref<CataloguePicture> affiliationIcon;
    Ref<Text> username;
    Ref<Text> levelTitle;
    Ref<Text> achievementsCount;
    Ref<Text> affiliation;
    Ref<Text> lastLogin;
};
