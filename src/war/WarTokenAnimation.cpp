#include "war/WarTokenAnimation.h"

#include "core/util/AssetLoader.h"
#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "war/WarTile.h"
#include "war/WarToken.h"

#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<WarTokenAnimation> registration("WarTokenAnimation");

namespace {

constexpr double secondsOfDrawing = 1.5; // that a drawing beside the unit stays

void Show(const Ref<SceneObject>& drawing, bool isShown) {
    if (drawing)
        drawing->SetActive(isShown);
}

} // namespace

// What a unit does at each moment: after a delay it jumps or shrinks, and a drawing comes or goes.
struct WarTokenAnimation::Motion {
    enum class Body { Stays, Jumps, Shrinks };
    enum class Drawing { None, Comes, Goes, Passes };

    TokenAnimationType type;
    Body body = Body::Stays;
    float WarTokenAnimation::*delay = nullptr;
    Drawing drawing = Drawing::None;
    Ref<SceneObject> WarTokenAnimation::*drawn = nullptr;
};

const WarTokenAnimation::Motion& WarTokenAnimation::MotionOf(TokenAnimationType type) {
    using This = WarTokenAnimation;
    using Type = TokenAnimationType;
    using Body = Motion::Body;
    using Drawing = Motion::Drawing;
    static const Motion motions[] = {
        {Type::Move, Body::Jumps},
        {Type::Retreat, Body::Jumps},
        {Type::Swap, Body::Jumps},
        {Type::BattleWin, Body::Jumps, &This::battleWinAnimationDelay},
        {Type::Overrun, Body::Jumps, &This::battleWinAnimationDelay},
        {Type::BattleLoss, Body::Jumps, &This::battleLossAnimationDelay},
        {Type::Death, Body::Shrinks, &This::deathAnimationDelay},
        {Type::Vanish, Body::Shrinks},
        {Type::InitiateBattle, Body::Stays, nullptr, Drawing::Comes, &This::battleDust},
        {Type::BattleIdleEnter, Body::Stays, nullptr, Drawing::Comes, &This::battleDust},
        {Type::BattleIdleExit, Body::Stays, nullptr, Drawing::Goes, &This::battleDust},
        {Type::Bombed, Body::Stays, nullptr, Drawing::Passes, &This::airplane},
        {Type::AirSupport, Body::Stays, nullptr, Drawing::Passes, &This::airplaneSupport},
        {Type::Paradrop, Body::Stays, nullptr, Drawing::Passes, &This::parachute},
    };
    static const Motion still{type};
    const auto found = std::ranges::find(motions, type, &Motion::type);
    return found == std::end(motions) ? still : *found;
}

void WarTokenAnimation::Describe(Description<WarTokenAnimation>& description) {
    description.Field("modelTransform", &WarTokenAnimation::modelTransform)
        .Field("playerLook", &WarTokenAnimation::playerLook)
        .Field("enemyLook", &WarTokenAnimation::enemyLook)
        .Field("selection", &WarTokenAnimation::selection)
        .Field("battleDust", &WarTokenAnimation::battleDust)
        .Field("smoke", &WarTokenAnimation::smoke)
        .Field("fortification", &WarTokenAnimation::fortification)
        .Field("airplane", &WarTokenAnimation::airplane)
        .Field("airplaneSupport", &WarTokenAnimation::airplaneSupport)
        .Field("parachute", &WarTokenAnimation::parachute)
        .Field("jumpPower", &WarTokenAnimation::jumpPower)
        .Field("duration", &WarTokenAnimation::duration)
        .Field("tokenSelectedAnimationDelay", &WarTokenAnimation::tokenSelectedAnimationDelay)
        .Field("battleWinAnimationDelay", &WarTokenAnimation::battleWinAnimationDelay)
        .Field("battleLossAnimationDelay", &WarTokenAnimation::battleLossAnimationDelay)
        .Field("deathAnimationDelay", &WarTokenAnimation::deathAnimationDelay);
}

void WarTokenAnimation::Dress(const WarToken& unit) {
    if (modelTransform)
        modelTransform->Transform().SetLocalScale(glm::vec3(unit.Type().modelScale));
    Show(playerLook, unit.IsPlayers());
    Show(enemyLook, !unit.IsPlayers());
    const std::string& icon = unit.Type().deploymentIcon;
    const Ref<SceneObject>& look = unit.IsPlayers() ? playerLook : enemyLook;
    if (!look || icon.empty())
        return;
    const Ref<Texture> picture =
        Assets::Load<Texture>(AssetLoader::PathOf("Icons/" + icon, AssetLoader::FileExtension::PNG));
    look->Get<MeshRenderer>()->GetMaterial().SetTexture("picture", picture);
    Assets::Release(picture); // the material keeps it
}

void WarTokenAnimation::ShowEffects(const WarToken& unit) {
    Show(smoke, unit.IsBombed());
    Show(fortification, unit.IsFortified());
}

void WarTokenAnimation::ShowSelection(bool isSelected, bool isHovered) {
    Show(selection, isSelected || isHovered);
}

void WarTokenAnimation::LookAt(const glm::vec3& point) {
    const glm::vec3 way = point - Transform().Position();
    const float degrees = glm::degrees(std::atan2(way.x, way.z));
    Tween::Rotate(&Transform(), {0.0f, degrees, 0.0f}, {duration});
}

Sequence WarTokenAnimation::Play(Ref<WarToken> unit, TokenAnimationType type, std::function<void()> onEnd) {
    const Motion& motion = MotionOf(type);
    const glm::vec3 target = unit->GetCurrentWarTile()->GetTilePosition();
    if (motion.drawn)
        Show(this->*motion.drawn, motion.drawing != Motion::Drawing::Goes);
    if (motion.delay)
        co_await Seconds(this->*motion.delay);
    // The player must see which unit of the enemy's moves.
    if (type == TokenAnimationType::Move && unit && unit->IsEnemys()) {
        ShowSelection(true, false);
        co_await Seconds(tokenSelectedAnimationDelay);
        ShowSelection(false, false);
    }
    if (motion.body == Motion::Body::Jumps) {
        JumpTo(target, std::move(onEnd));
        co_return;
    }
    if (motion.body == Motion::Body::Shrinks)
        Tween::Scale(&Transform(), glm::vec3(0.0f), {duration});
    if (onEnd)
        onEnd();
    if (motion.drawing == Motion::Drawing::Passes) {
        co_await Seconds(secondsOfDrawing);
        Show(this->*motion.drawn, false);
    }
}

void WarTokenAnimation::JumpTo(const glm::vec3& target, std::function<void()> onEnd) {
    LookAt(target);
    const glm::vec3 start = Transform().Position();
    Tween jump = Tween::Value(this, "jump", 0.0f, 1.0f, {duration}, [this, start, target](float progress) {
        const float height = jumpPower * 4.0f * progress * (1.0f - progress);
        Transform().SetPosition(start + (target - start) * progress + glm::vec3(0.0f, height, 0.0f));
    });
    if (onEnd)
        jump.Then(std::move(onEnd));
}
