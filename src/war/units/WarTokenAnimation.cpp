#include "war/units/WarTokenAnimation.h"

#include "platform/assets/Assets.h"
#include "platform/graphics/MeshRenderer.h"
#include "platform/graphics/Texture.h"
#include "platform/scene/Description.h"
#include "platform/scene/Transform.h"
#include "platform/tween/Tween.h"
#include "util/AssetLoader.h"
#include "war/tiles/WarTile.h"
#include "war/units/WarToken.h"

#include <glm/gtc/constants.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>
#include <cmath>

static const ComponentClass<WarTokenAnimation> registration;

namespace {

constexpr float secondsOfPassing = 1.6f; // that an aeroplane or a parachute is seen
constexpr float passingWidth = 3.5f;     // on both sides of the unit, in its own size
constexpr float raisedHeight = 0.35f;
constexpr float heightOfJumpers = 4.0f;

void Show(const Ref<SceneObject>& drawing, bool isShown) {
    if (drawing)
        drawing->SetActive(isShown);
}

} // namespace

// What is seen of a unit at each moment: it is picked up, waits, and moves in some way, and a drawing comes
// or goes.
struct WarTokenAnimation::Motion {
    enum class PickedUp { Never, IfEnemys, Always };
    enum class Drawing { None, Comes, Goes, Passes, FliesBy };

    TokenAnimationType type;
    void (WarTokenAnimation::*move)() = nullptr; // none for what stays, or jumps to its tile
    bool isJump = false;
    PickedUp pickedUp = PickedUp::Never; // before it jumps: the player must see which unit will
    float WarTokenAnimation::*delay = nullptr;
    Drawing drawing = Drawing::None;
    Ref<SceneObject> WarTokenAnimation::*drawn = nullptr;
};

const WarTokenAnimation::Motion& WarTokenAnimation::MotionOf(TokenAnimationType type) {
    using This = WarTokenAnimation;
    using Type = TokenAnimationType;
    using PickedUp = Motion::PickedUp;
    using Drawing = Motion::Drawing;
    static const Motion motions[] = {
        {.type = Type::Move, .isJump = true, .pickedUp = PickedUp::IfEnemys},
        {.type = Type::Retreat, .isJump = true, .pickedUp = PickedUp::IfEnemys},
        {.type = Type::Swap, .isJump = true},
        {.type = Type::BattleWin,
         .isJump = true,
         .pickedUp = PickedUp::Always,
         .delay = &This::battleWinAnimationDelay},
        {.type = Type::Overrun,
         .isJump = true,
         .pickedUp = PickedUp::Always,
         .delay = &This::battleWinAnimationDelay},
        {.type = Type::BattleLoss, .isJump = true, .delay = &This::battleLossAnimationDelay},
        {.type = Type::Death, .move = &This::Shrink, .delay = &This::deathAnimationDelay},
        {.type = Type::Vanish, .move = &This::Shrink},
        {.type = Type::Bombed, .move = &This::Shake, .drawing = Drawing::FliesBy, .drawn = &This::airplane},
        {.type = Type::AirSupport, .drawing = Drawing::FliesBy, .drawn = &This::airplaneSupport},
        {.type = Type::InitiateBattle, .move = &This::Strike},
        {.type = Type::BattleIdleEnter, .drawing = Drawing::Comes, .drawn = &This::battleDust},
        {.type = Type::BattleIdleExit, .drawing = Drawing::Goes, .drawn = &This::battleDust},
        {.type = Type::DealDamage, .move = &This::Strike},
        {.type = Type::TakeDamage, .move = &This::Shake},
        {.type = Type::Paradrop, .move = &This::Land, .drawing = Drawing::Passes, .drawn = &This::parachute},
    };
    static const Motion still{};
    const auto found = std::ranges::find(motions, type, &Motion::type);
    return found == std::end(motions) ? still : *found;
}

void WarTokenAnimation::Describe(Description<WarTokenAnimation>& description) {
    using Self = WarTokenAnimation;
    description.Fields<&Self::modelTransform, &Self::playerLook, &Self::enemyLook, &Self::shadow,
                       &Self::battleDust, &Self::smoke, &Self::fortification, &Self::airplane,
                       &Self::airplaneSupport, &Self::parachute, &Self::jumpPower, &Self::duration,
                       &Self::tokenSelectedAnimationDelay, &Self::battleWinAnimationDelay,
                       &Self::battleLossAnimationDelay, &Self::deathAnimationDelay>();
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

// A ring already tells which one is selected.
void WarTokenAnimation::ShowSelection(bool isSelected, bool isHovered) {
    Raise(isHovered && !isSelected ? raisedHeight : 0.0f);
}

void WarTokenAnimation::LookAt(const glm::vec3& point) {
    const glm::vec3 way = Object().Parent()->Transform().ToLocal(point) - Transform().LocalPosition();
    const float degrees = glm::degrees(std::atan2(way.x, way.z));
    Tween::Rotate(&Transform(), {0.0f, degrees, 0.0f}, {duration});
}

Sequence WarTokenAnimation::Play(Ref<WarToken> unit, TokenAnimationType type, std::function<void()> onEnd) {
    const Motion& motion = MotionOf(type);
    const glm::vec3 target = unit->GetCurrentWarTile()->GetTilePosition();
    const bool isPickedUp = motion.pickedUp == Motion::PickedUp::Always ||
                            (motion.pickedUp == Motion::PickedUp::IfEnemys && unit->IsEnemys());
    if (motion.drawn)
        ShowDrawing(motion);
    if (motion.delay)
        co_await Seconds(this->*motion.delay);
    if (isPickedUp) {
        Raise(raisedHeight);
        co_await Seconds(tokenSelectedAnimationDelay);
    }
    if (motion.isJump) {
        JumpTo(target, std::move(onEnd));
        co_return;
    }
    if (motion.move)
        (this->*motion.move)();
    if (onEnd)
        onEnd();
}

void WarTokenAnimation::ShowDrawing(const Motion& motion) {
    const Ref<SceneObject> drawing = this->*motion.drawn;
    Show(drawing, motion.drawing != Motion::Drawing::Goes);
    const bool isFlying = motion.drawing == Motion::Drawing::FliesBy;
    if (!drawing || (motion.drawing != Motion::Drawing::Passes && !isFlying))
        return;
    const float width = isFlying ? passingWidth : 0.0f;
    const auto pass = [drawing, width](float progress) {
        const glm::vec3 place = drawing->Transform().LocalPosition();
        drawing->Transform().SetLocalPosition({(2.0f * progress - 1.0f) * width, place.y, place.z});
        const float fromEnds = std::min(progress, 1.0f - progress); // there it is in the haze
        drawing->Get<MeshRenderer>()->SetColor({1.0f, 1.0f, 1.0f, std::min(fromEnds * 8.0f, 1.0f)});
    };
    Tween::Value(drawing, "pass", 0.0f, 1.0f, {secondsOfPassing, 0.0f, Ease::Linear}, pass).Then([drawing] {
        drawing->SetActive(false);
    });
}

// --- ways to move

void WarTokenAnimation::JumpTo(const glm::vec3& target, std::function<void()> onEnd) {
    LookAt(target);
    const glm::vec3 start = Transform().Position();
    Tween jump = Tween::Value(this, "jump", 0.0f, 1.0f, {duration}, [this, start, target](float progress) {
        const float height = jumpPower * 4.0f * progress * (1.0f - progress);
        Transform().SetPosition(start + (target - start) * progress + glm::vec3(0.0f, height, 0.0f));
    });
    jump.Then([this] { Raise(0.0f); });
    if (onEnd)
        jump.Then(std::move(onEnd));
}

void WarTokenAnimation::Raise(float height, float seconds) {
    ::Transform& model = modelTransform->Transform();
    Tween::Value(this, "raise", model.LocalPosition().y, height, {seconds}, [this](float y) {
        ::Transform& model = modelTransform->Transform();
        model.SetLocalPosition({0.0f, y, model.LocalPosition().z});
    });
}

void WarTokenAnimation::Land() {
    modelTransform->Transform().SetLocalPosition({0.0f, heightOfJumpers, 0.0f});
    Raise(0.0f, secondsOfPassing);
}

void WarTokenAnimation::Shrink() {
    for (const Ref<SceneObject>& part : {modelTransform, shadow})
        Tween::Scale(&part->Transform(), glm::vec3(0.0f), {duration});
}

// Against its opponent, to whom it has turned by then.
void WarTokenAnimation::Strike() {
    constexpr float reach = 0.9f;
    Tween::Value(this, "strike", 0.0f, 1.0f, {0.3f, duration}, [this](float progress) {
        ::Transform& model = modelTransform->Transform();
        const float way = reach * 4.0f * progress * (1.0f - progress);
        model.SetLocalPosition({0.0f, model.LocalPosition().y, way});
    });
}

// When the opponent's blow, or the bomb, has arrived.
void WarTokenAnimation::Shake() {
    constexpr float degrees = 14.0f;
    constexpr float swings = 3.0f;
    Tween::Value(this, "shake", 0.0f, 1.0f, {0.5f, duration + 0.15f}, [this](float progress) {
        const float lean = degrees * (1.0f - progress) * std::sin(progress * swings * glm::two_pi<float>());
        modelTransform->Transform().SetLocalRotation({0.0f, 0.0f, lean});
    });
}
