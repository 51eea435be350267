#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Outcome.h"

#include <coroutine>
#include <functional>
#include <memory>
#include <vector>

enum class WaitKind { None, Frame, GameTime, RealTime, Condition, EndOfFrame, Child };

// What a sequence is waiting for.
struct Wait {
    WaitKind kind = WaitKind::None;
    double until = 0.0;
    std::function<bool()> condition = {};
};

// Work over several frames that belongs to a component: any coroutine member function that returns Sequence.
//
// It runs inside the call up to its first wait and goes on in the frames after, in the order in which
// sequences were started, also while its object is switched off. It ends silently with its component. An
// error reaches whoever awaits the sequence; where nobody does, it ends this one and is written to the
// console.
class Sequence {
public:
    struct Run;
    struct promise_type;

    Sequence() = default;

    void Stop(); // at its current wait, for good; whoever awaits it goes on
    bool IsRunning() const;

private:
    friend struct SequenceAwaiter;
    explicit Sequence(std::shared_ptr<Run> run) : run(std::move(run)) {}

    std::shared_ptr<Run> run;
};

struct Sequence::Run {
    std::coroutine_handle<> coroutine;
    Ref<Component> owner;
    Wait wait;
    long long waitingSince = 0; // frame
    bool isDone = false;
    bool isStopped = false;
    std::shared_ptr<Outcome> outcome = std::make_shared<Outcome>();
    std::vector<std::shared_ptr<Run>> waiting; // go on when this ends
};

// Awaitable waits. Zero seconds still take a frame; none of them ends in the frame in which it began, but a
// condition that already holds does not wait at all.
inline Wait NextFrame() {
    return {WaitKind::Frame};
}
inline Wait EndOfFrame() {
    return {WaitKind::EndOfFrame};
}
Wait Seconds(double seconds);
Wait RealSeconds(double seconds);
inline Wait Until(std::function<bool()> condition) {
    return {WaitKind::Condition, 0.0, std::move(condition)};
}

// Keeps all running sequences; the frame loop resumes those that are due.
class Sequences {
public:
    static void Start(const std::shared_ptr<Sequence::Run>& run);
    static void ResumeDue();
    static void ResumeEndOfFrame();
    // Frees what belongs to destroyed components, before their memory goes.
    static void DropOrphans();
    static void DropAll();
    static int CountRunning();

    static void Finish(Sequence::Run& run);

private:
    static void Resume(const std::shared_ptr<Sequence::Run>& run);
};

struct WaitAwaiter {
    Wait wait;
    Sequence::Run* run;

    bool await_ready() const { return wait.kind == WaitKind::Condition && wait.condition(); }
    void await_suspend(std::coroutine_handle<>);
    void await_resume() const {}
};

struct SequenceAwaiter {
    Sequence child;
    std::shared_ptr<Sequence::Run> run;

    bool await_ready() const { return !child.IsRunning(); }
    void await_suspend(std::coroutine_handle<>) {
        run->wait = {WaitKind::Child};
        child.run->waiting.push_back(run);
    }
    void await_resume() const {
        if (child.run)
            child.run->outcome->Collect();
    }
};

struct Sequence::promise_type {
    // A member coroutine hands its object over first: that is the owner.
    template <typename Owner, typename... Arguments>
    explicit promise_type(Owner& owner, Arguments&&...) : run(std::make_shared<Run>()) {
        run->owner = static_cast<Component*>(&owner);
    }

    Sequence get_return_object() {
        run->coroutine = std::coroutine_handle<promise_type>::from_promise(*this);
        Sequences::Start(run);
        return Sequence(run);
    }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept {
        run->isDone = true;
        return {};
    }
    void return_void() {}
    void unhandled_exception() { run->outcome->Fail(std::current_exception()); }

    WaitAwaiter await_transform(Wait wait) { return {std::move(wait), run.get()}; }
    SequenceAwaiter await_transform(Sequence child) { return {std::move(child), run}; }

    std::shared_ptr<Run> run;
};
