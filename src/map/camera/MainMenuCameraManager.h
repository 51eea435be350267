#pragma once

#include "platform/scene/Component.h"
#include "platform/tween/AnimationSettings.h"

#include <glm/vec2.hpp>

#include <vector>

class RectTransform;

// Looks at the drawn map behind the menus, at another part of it on each screen. The drawing always covers
// its parent, whatever the shape of that.
class MainMenuCameraManager : public Component {
public:
    enum class MainMenuCameraType {
        Default = 0,
        NewGame = 1,
        Options = 2,
        Credits = 3,
        Load = 4,
        StorySelect = 5,
        StorySelect_Kastmoor = 6,
        StorySelect_Vexla = 7
    };

    static void Describe(Description<MainMenuCameraManager>& description);

    // Moves there.
    void ChangeMainMenuCamera(MainMenuCameraType type);

protected:
    void OnLateFrame() override;

private:
    struct View {
        // Which part is seen where the drawing is larger than the screen: 0 is its left or lower end.
        glm::vec2 place{0.0f, 0.5f};
        float zoom = 1.0f;

        static void Describe(Description<View>& description);
    };

    glm::vec2 SizeToCover(glm::vec2 area) const;

    Ref<RectTransform> drawing;
    float proportion = 16.0f / 9.0f; // of the drawing, its width to its height
    std::vector<View> views;         // one for each type
    AnimationSettings animationSettings;
    View current;
};
