#include "platform/tween/TweenRun.h"

#include "platform/scene/Console.h"
#include "platform/scene/Time.h"
#include "platform/tween/DecorationTime.h"

#include <cmath>

std::vector<std::shared_ptr<TweenRun>>& TweenRun::All() {
    static std::vector<std::shared_ptr<TweenRun>> all;
    return all;
}

double TweenRun::Now() const {
    return isDecoration ? DecorationTime::SmoothSeconds() : Time::Seconds();
}

void TweenRun::Start() {
    startedAt = Now();
    isRunning = true;
    hasBegun = false;
    ownParts = property.parts;
}

void TweenRun::Advance(double now) {
    const double beginsAt = startedAt + settings.delay;
    if (now < beginsAt)
        return;
    if (!hasBegun)
        Begin();

    const double elapsed = now - beginsAt;
    const bool isOver = loops != endless && now >= beginsAt + static_cast<double>(settings.duration) * loops;
    if (isOver)
        return Complete();
    if (settings.duration <= 0.0f)
        return Write(LastValue()); // endless and without length: there is nothing between its ends
    const double cycles = elapsed / settings.duration;
    const double cycle = std::floor(cycles);
    Write(ValueAt(static_cast<int>(cycle), static_cast<float>(cycles - cycle)));
}

void TweenRun::JumpToEnd() {
    if (!hasBegun)
        Begin();
    Complete();
}

void TweenRun::Begin() {
    hasBegun = true;
    TakeOverParts();
    if (knowsItsFrom)
        return;
    knowsItsFrom = true;
    from = property.read();
    if (aim == Aim::Step)
        to += from;
    if (aim == Aim::ShortestTurn)
        for (int axis = 0; axis < 3; ++axis)
            from[axis] = to[axis] + std::remainder(from[axis] - to[axis], 360.0f);
}

void TweenRun::TakeOverParts() {
    for (const auto& other : All()) {
        if (other.get() == this)
            return; // those after it are later ones
        if (other->property.target != property.target || other->property.name != property.name)
            continue;
        other->ownParts &= ~property.parts;
        if (other->ownParts == 0 && other->loops == endless)
            other->Stop();
    }
}

glm::vec4 TweenRun::ValueAt(int cycle, float time) const {
    if (loopKind == LoopKind::BackAndForth && cycle % 2 != 0)
        time = 1.0f - time;
    const glm::vec4 value = from + (to - from) * ApplyEase(settings.easeType, time);
    return loopKind == LoopKind::AddUp ? value + (to - from) * static_cast<float>(cycle) : value;
}

glm::vec4 TweenRun::LastValue() const {
    if (loopKind == LoopKind::BackAndForth && loops % 2 == 0)
        return from;
    if (loopKind == LoopKind::AddUp && loops > 1)
        return to + (to - from) * static_cast<float>(loops - 1);
    return to;
}

void TweenRun::Write(const glm::vec4& value) const {
    if (ownParts == 0)
        return;
    glm::vec4 written = value;
    if (ownParts != TweenProperty::All && property.read) {
        written = property.read();
        for (int part = 0; part < 4; ++part)
            if (ownParts & (1 << part))
                written[part] = value[part];
    }
    property.write(written);
}

void TweenRun::Complete() {
    isRunning = false;
    Write(LastValue());
    const auto called = completions; // one of them may restart the tween or add to it
    for (const auto& completion : called) {
        try {
            completion();
        } catch (...) {
            Console::Exception(std::current_exception(), "the completion of a tween");
        }
    }
}
