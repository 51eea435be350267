#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Sequence.h"
#include "saves/WarKinds.h"

#include <glm/vec3.hpp>

#include <functional>

class MeshRenderer;
class WarToken;

// What is seen of a unit: it jumps from tile to tile, turns to its opponents and strikes them, and small
// drawings come and go beside it. A unit may lack any of those.
class WarTokenAnimation : public Component {
public:
    static void Describe(Description<WarTokenAnimation>& description);

    void Dress(const WarToken& unit);       // as its type and side
    void ShowEffects(const WarToken& unit); // those that last
    void ShowSelection(bool isSelected, bool isHovered);
    void LookAt(const glm::vec3& point);
    // Toward the tile on which the unit already stands.
    Sequence Play(Ref<WarToken> unit, TokenAnimationType type, std::function<void()> onEnd);

private:
    struct Motion;
    static const Motion& MotionOf(TokenAnimationType type);
    void ShowDrawing(const Motion& motion);

    void JumpTo(const glm::vec3& target, std::function<void()> onEnd);
    void Raise(float height, float seconds = 0.15f); // over its tile, in its own size
    void Land();
    void Shrink();
    void Strike();
    void Shake();

    Ref<SceneObject> modelTransform;
    Ref<SceneObject> playerLook;
    Ref<SceneObject> enemyLook;
    Ref<SceneObject> shadow;
    Ref<SceneObject> battleDust;
    Ref<SceneObject> smoke;
    Ref<SceneObject> fortification;
    Ref<SceneObject> airplane;
    Ref<SceneObject> airplaneSupport;
    Ref<SceneObject> parachute;

    float jumpPower = 0.01f;
    float duration = 0.4f;                    // seconds of a jump or turn
    float tokenSelectedAnimationDelay = 0.5f; // the view arrives meanwhile
    float battleWinAnimationDelay = 0.2f;
    float battleLossAnimationDelay = 0.2f;
    float deathAnimationDelay = 0.3f;
};
