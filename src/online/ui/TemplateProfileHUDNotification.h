#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "platform/tween/AnimationSettings.h"

#include <string>

class CanvasGroup;
class Text;

// What the player has just earned, on the profile's card for a moment.
class TemplateProfileHUDNotification : public Component {
public:
    enum class ProfileNotificationType {
        LoggedIn = 0,
        ExperienceGained = 2,
        LevelUp = 3,
        AchievementUnlocked = 4,
        ProfileImageUnlocked = 5,
        AffiliationUnlocked = 6
    };

    static void Describe(Description<TemplateProfileHUDNotification>& description);

    void Setup(ProfileNotificationType type, const std::string& message);

private:
    Sequence Show();
    void End();

    Ref<Text> notificationText;
    Ref<SceneObject> iconContainer; // the sign of experience
    Ref<CanvasGroup> canvasGroup;
    AnimationSettings animationSettings;
};
