#pragma once

#include "platform/tween/Tween.h"

#include <vector>

// One running tween. Its handles share it; it is kept here only as long as it runs.
struct TweenRun {
    enum class Aim {
        Value,       // ends at `to`
        Step,        // ends `to` further than it began
        ShortestTurn // ends at the angles `to`, less than half a turn away
    };
    static constexpr int endless = -1;

    TweenProperty property;
    Aim aim = Aim::Value;
    glm::vec4 from{0.0f};
    glm::vec4 to{0.0f};
    AnimationSettings settings;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    bool isLasting = false;
    bool isDecoration = false;
    std::vector<std::function<void()>> completions;

    double startedAt = 0.0;
    bool isRunning = false;
    bool hasBegun = false;     // the delay is over
    bool knowsItsFrom = false; // read, or given
    int ownParts = 0;          // of the property: those that no later tween has taken

    double Now() const; // of the time that it goes by
    void Start();
    void Advance(double now);
    void JumpToEnd();
    void Stop() { isRunning = false; }
    bool IsAlive() const { return isRunning && property.target; }

    static std::vector<std::shared_ptr<TweenRun>>& All(); // in the order of their starts

private:
    void Begin();
    void TakeOverParts();
    glm::vec4 ValueAt(int cycle, float time) const;
    glm::vec4 LastValue() const;
    void Write(const glm::vec4& value) const;
    void Complete();
};
