#pragma once

#include "platform/scene/Ref.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/tween/TweenProperty.h"

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <functional>
#include <memory>
#include <string>

class AudioSource;
class CanvasGroup;
class Graphic;
class Image;
class MeshRenderer;
class RectTransform;
class ScrollView;
class Transform;
struct TweenRun;

enum class LoopKind { Restart, BackAndForth, AddUp };

// A value that changes over time, and the handle to it.
//
//   Tween::Fade(group, 1.0f, showSettings).Then(this, &BillPanel::OnShown);
//   Tween::Scale(icon, glm::vec3(1.2f), {0.4f}).LoopForever(LoopKind::BackAndForth);
//
// It reads its start value when the delay is over and writes the exact end value before its completion runs.
// Of two tweens of one property the later one wins: once that has begun, the earlier writes nothing more, but
// still completes in its time. A tween ends silently with its target.
class Tween {
public:
    Tween() = default;

    static Tween Scale(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings);
    // Local degrees, by the shorter way round.
    static Tween Rotate(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings);
    // Relative, also by more than a full turn.
    static Tween RotateBy(const Ref<Transform>& target, const glm::vec3& by,
                          const AnimationSettings& settings);
    static Tween MoveLocal(const Ref<Transform>& target, const glm::vec3& to,
                           const AnimationSettings& settings);
    static Tween Move(const Ref<Transform>& target, const glm::vec3& to, const AnimationSettings& settings);

    // Opacity: of a whole group, or of one picture or text.
    static Tween Fade(const Ref<CanvasGroup>& target, float to, const AnimationSettings& settings);
    static Tween Fade(const Ref<Graphic>& target, float to, const AnimationSettings& settings);
    static Tween Recolor(const Ref<Graphic>& target, const glm::vec4& to, const AnimationSettings& settings);
    static Tween Fill(const Ref<Image>& target, float to, const AnimationSettings& settings);

    // One part of the anchored position.
    static Tween SlideX(const Ref<RectTransform>& target, float to, const AnimationSettings& settings);
    static Tween SlideY(const Ref<RectTransform>& target, float to, const AnimationSettings& settings);
    static Tween SizeDelta(const Ref<RectTransform>& target, glm::vec2 to, const AnimationSettings& settings);
    // In a layout group; it begins at the size that the group gives when none was preferred.
    static Tween PreferredSize(const Ref<RectTransform>& target, glm::vec2 to,
                               const AnimationSettings& settings);
    static Tween Pivot(const Ref<RectTransform>& target, glm::vec2 to, const AnimationSettings& settings);
    static Tween Anchors(const Ref<RectTransform>& target, glm::vec2 minimum, glm::vec2 maximum,
                         const AnimationSettings& settings);
    // Normalised: 1 is the top.
    static Tween ScrollVertically(const Ref<ScrollView>& target, float to, const AnimationSettings& settings);

    // A colour of a mesh's material, or a number in the first part.
    static Tween Material(const Ref<MeshRenderer>& target, const std::string& value, const glm::vec4& to,
                          const AnimationSettings& settings);
    static Tween Volume(const Ref<AudioSource>& target, float to, const AnimationSettings& settings);

    // Any value of the game's own. Tweens of the same owner and name replace each other.
    static Tween Value(const Ref<Referable>& owner, std::string name, float from, float to,
                       const AnimationSettings& settings, std::function<void(float)> write);
    static Tween Property(TweenProperty property, const glm::vec4& to, const AnimationSettings& settings);

    // Runs that many times in all.
    Tween& Loop(int times, LoopKind kind = LoopKind::Restart);
    Tween& LoopForever(LoopKind kind = LoopKind::Restart);
    // Goes by the time of decoration, smoothly: it rests while the player touches nothing.
    Tween& Decorating();
    // Spared by StopAll.
    Tween& Lasting();

    // What runs at the end, in the order given; nothing that is stopped gets there.
    Tween& Then(std::function<void()> completion);
    template <typename Owner, typename Class>
    Tween& Then(Owner* owner, void (Class::*method)()) {
        return Then([owner = Ref<Owner>(owner), method] {
            if (owner)
                (owner.Get()->*method)();
        });
    }

    // Where it is, for good and without completion.
    void Stop();
    // From the beginning, with its delay and its first start value.
    void Restart();
    bool IsRunning() const;

    // At the turn's change: finite tweens jump to their end and complete, endless ones stop where they are.
    static void StopAll();

    static void Advance(); // called by the frame loop

private:
    explicit Tween(std::shared_ptr<TweenRun> run) : run(std::move(run)) {}

    std::shared_ptr<TweenRun> run;
};
