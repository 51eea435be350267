#include "platform/tween/Tween.h"

#include "platform/audio/AudioSource.h"
#include "platform/scene/Console.h"
#include "platform/scene/FrameLoop.h"
#include "platform/scene/Transform.h"
#include "platform/tween/TweenRun.h"

#include <algorithm>

static const FrameStep advanceTweens(FramePhase::Tweens, "tweens", &Tween::Advance);

static TweenProperty LocalRotation(const Ref<Transform>& target) {
    return TweenProperty::Of(target, "rotation", &Transform::LocalRotation, &Transform::SetLocalRotation);
}

Tween Tween::Scale(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "scale", &Transform::LocalScale, &Transform::SetLocalScale),
                    glm::vec4(to, 0.0f), settings);
}

Tween Tween::Rotate(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings) {
    Tween tween = Property(LocalRotation(target), glm::vec4(to, 0.0f), settings);
    tween.run->aim = TweenRun::Aim::ShortestTurn;
    return tween;
}

Tween Tween::RotateBy(const Ref<Transform>& target, const glm::vec3& by, const AnimationSettings& settings) {
    Tween tween = Property(LocalRotation(target), glm::vec4(by, 0.0f), settings);
    tween.run->aim = TweenRun::Aim::Step;
    return tween;
}

Tween Tween::MoveLocal(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings) {
    return Property(
        TweenProperty::Of(target, "position", &Transform::LocalPosition, &Transform::SetLocalPosition),
        glm::vec4(to, 0.0f), settings);
}

Tween Tween::Move(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "position", &Transform::Position, &Transform::SetPosition),
                    glm::vec4(to, 0.0f), settings);
}

Tween Tween::Volume(const Ref<AudioSource>& target, float to, const AnimationSettings& settings) {
    return Property(TweenProperty::Of(target, "volume", &AudioSource::Volume, &AudioSource::SetVolume),
                    glm::vec4(to), settings);
}

Tween Tween::Value(const Ref<Referable>& owner, std::string name, float from, float to,
                   const AnimationSettings& settings, std::function<void(float)> write) {
    TweenProperty property{owner, std::move(name), TweenProperty::X, {}, {}};
    property.write = [write = std::move(write)](const glm::vec4& value) { write(value.x); };
    Tween tween = Property(std::move(property), glm::vec4(to), settings);
    tween.run->from = glm::vec4(from);
    tween.run->knowsItsFrom = true;
    return tween;
}

Tween Tween::Property(TweenProperty property, const glm::vec4& to, const AnimationSettings& settings) {
    if (!property.target)
        ThrowEmptyRef();
    auto run = std::make_shared<TweenRun>();
    run->property = std::move(property);
    run->to = to;
    run->settings = settings;
    run->Start();
    TweenRun::All().push_back(run);
    return Tween(std::move(run));
}

Tween& Tween::Loop(int times, LoopKind kind) {
    run->loops = std::max(times, 1);
    run->loopKind = kind;
    return *this;
}

Tween& Tween::LoopForever(LoopKind kind) {
    run->loops = TweenRun::endless;
    run->loopKind = kind;
    return *this;
}

Tween& Tween::Decorating() {
    run->isDecoration = true;
    run->startedAt = run->Now();
    return *this;
}

Tween& Tween::Lasting() {
    run->isLasting = true;
    return *this;
}

Tween& Tween::Then(std::function<void()> completion) {
    run->completions.push_back(std::move(completion));
    return *this;
}

void Tween::Stop() {
    if (run)
        run->Stop();
}

void Tween::Restart() {
    if (!run || !run->property.target)
        return;
    std::erase(TweenRun::All(), run);
    TweenRun::All().push_back(run);
    run->Start();
}

bool Tween::IsRunning() const {
    return run && run->IsAlive();
}

// What a completion starts or restarts meanwhile is none of the work at hand.
template <typename Work>
static void ForEachRunning(Work work) {
    const std::vector<std::shared_ptr<TweenRun>> all = TweenRun::All();
    for (const auto& run : all) {
        if (!run->IsAlive())
            continue;
        try {
            work(*run);
        } catch (...) {
            run->Stop();
            Console::Exception(std::current_exception(), "a tween of " + run->property.name);
        }
    }
    std::erase_if(TweenRun::All(), [](const auto& run) { return !run->IsAlive(); });
}

void Tween::StopAll() {
    ForEachRunning([](TweenRun& run) {
        if (run.isLasting)
            return;
        if (run.loops == TweenRun::endless)
            run.Stop();
        else
            run.JumpToEnd();
    });
}

void Tween::Advance() {
    ForEachRunning([](TweenRun& run) { run.Advance(run.Now()); });
}
