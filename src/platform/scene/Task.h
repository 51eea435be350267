#pragma once

#include "platform/scene/Outcome.h"

#include <coroutine>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

// What finished elsewhere and goes on on the main thread: answers from the network, loaded assets, timers.
class Completions {
public:
    // Runs among the next completions, in the order of posting.
    static void Post(std::function<void()> completion);
    // Resumes the coroutine after whole milliseconds of wall time. It is freed if the program ends first.
    static void ResumeAfter(int milliseconds, std::coroutine_handle<> coroutine);

    static void Run();
    static void DropAll();

    // An error of one goes to the console, and the rest still run.
    static void Call(const std::vector<std::function<void()>>& callbacks);
};

// An awaitable wait for tasks.
struct Milliseconds {
    int count;

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> coroutine) const {
        Completions::ResumeAfter(count, coroutine);
    }
    void await_resume() const {}
};

template <typename T>
struct TaskValue {
    std::optional<T> value;
    void Set(T result) { value = std::move(result); }
    T Take() const { return *value; }
};
template <>
struct TaskValue<void> {
    void Take() const {}
};

// A task that runs or waits. The end of the program frees those that still wait: each may hold what it waits
// for, so none of them would go by itself.
class RunningTask {
public:
    RunningTask();
    ~RunningTask();
    RunningTask(const RunningTask&) = delete;
    RunningTask& operator=(const RunningTask&) = delete;

    static void FreeAll();
    // Goes up with every FreeAll.
    static int Generation();

protected:
    std::coroutine_handle<> coroutine;

private:
    RunningTask* previous = nullptr;
    RunningTask* next;
};

// A coroutine that waits for a task. If it was freed meanwhile, it is left alone.
struct WaitingCoroutine {
    std::coroutine_handle<> coroutine;
    int generation = RunningTask::Generation();

    void Resume() const {
        if (generation == RunningTask::Generation())
            coroutine.resume();
    }
};

template <typename T>
struct TaskState : TaskValue<T> {
    std::shared_ptr<Outcome> outcome = std::make_shared<Outcome>();
    std::vector<WaitingCoroutine> waiting;
    std::vector<std::function<void()>> callbacks;
    bool isDone = false;

    void Finish() {
        isDone = true;
        for (const WaitingCoroutine& waiter : std::exchange(waiting, {}))
            waiter.Resume();
        Completions::Call(std::exchange(callbacks, {}));
    }
};

template <typename T>
struct TaskPromise;

// Work that belongs to nobody and outlives scenes: start-up, files, the cloud.
//
// It runs inside the call up to its first wait. It may await Milliseconds, other tasks, and what a TaskSource
// hands over. After each wait it must ask its handles again. Several may await one task; an error reaches
// them, or the console.
template <typename T = void>
class Task {
public:
    using promise_type = TaskPromise<T>;

    Task() = default;
    explicit Task(std::shared_ptr<TaskState<T>> state) : state(std::move(state)) {}

    bool IsDone() const { return !state || state->isDone; }
    // Once it is done; throws what the task threw.
    T Result() const {
        state->outcome->Collect();
        return state->Take();
    }
    // Now, or when the task ends, however it ends.
    void Then(std::function<void()> callback) const {
        if (IsDone())
            callback();
        else
            state->callbacks.push_back(std::move(callback));
    }

    bool await_ready() const { return IsDone(); }
    void await_suspend(std::coroutine_handle<> coroutine) const { state->waiting.push_back({coroutine}); }
    T await_resume() const { return Result(); }

private:
    std::shared_ptr<TaskState<T>> state;
};

template <typename T>
struct TaskPromiseBase : RunningTask {
    struct FinalAwaiter {
        std::shared_ptr<TaskState<T>> state;
        bool await_ready() noexcept {
            state->Finish();
            return true; // the coroutine frees itself
        }
        void await_suspend(std::coroutine_handle<>) noexcept {}
        void await_resume() noexcept {}
    };

    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();

    Task<T> get_return_object() {
        coroutine = std::coroutine_handle<TaskPromise<T>>::from_promise(static_cast<TaskPromise<T>&>(*this));
        return Task<T>(state);
    }
    std::suspend_never initial_suspend() noexcept { return {}; }
    FinalAwaiter final_suspend() noexcept { return {state}; }
    void unhandled_exception() { state->outcome->Fail(std::current_exception()); }
};

template <typename T>
struct TaskPromise : TaskPromiseBase<T> {
    void return_value(T value) { this->state->Set(std::move(value)); }
};
template <>
struct TaskPromise<void> : TaskPromiseBase<void> {
    void return_void() {}
};

// The other end of a task that no coroutine runs: somebody finishes it by hand.
template <typename T = void>
class TaskSource {
public:
    Task<T> GetTask() const { return Task<T>(state); }
    bool IsDone() const { return state->isDone; }

    template <typename... Value>
    void Finish(Value&&... value) {
        if (state->isDone)
            return;
        if constexpr (sizeof...(Value) > 0)
            state->Set(std::forward<Value>(value)...);
        state->Finish();
    }
    void Fail(std::exception_ptr error) {
        if (state->isDone)
            return;
        state->outcome->Fail(std::move(error));
        state->Finish();
    }

private:
    std::shared_ptr<TaskState<T>> state = std::make_shared<TaskState<T>>();
};
