#include "platform/scene/Task.h"

#include "platform/scene/Console.h"
#include "platform/scene/Time.h"

#include <algorithm>
#include <utility>

namespace {

struct Timer {
    double due;
    long long since; // frame
    std::coroutine_handle<> coroutine;
};

std::vector<std::function<void()>> posted;
std::vector<Timer> timers;

RunningTask* newestTask = nullptr;
int generation = 0;

} // namespace

RunningTask::RunningTask() : next(newestTask) {
    if (next)
        next->previous = this;
    newestTask = this;
}

RunningTask::~RunningTask() {
    (previous ? previous->next : newestTask) = next;
    if (next)
        next->previous = previous;
}

int RunningTask::Generation() {
    return generation;
}

void RunningTask::FreeAll() {
    ++generation;
    while (newestTask)
        newestTask->coroutine.destroy();
}

void Completions::Post(std::function<void()> completion) {
    posted.push_back(std::move(completion));
}

void Completions::ResumeAfter(int milliseconds, std::coroutine_handle<> coroutine) {
    timers.push_back({Time::RealSeconds() + milliseconds / 1000.0, Time::Frame(), coroutine});
}

void Completions::Run() {
    Call(std::exchange(posted, {}));

    const double now = Time::RealSeconds();
    const auto isDue = [now](const Timer& timer) { return timer.due <= now && timer.since < Time::Frame(); };
    std::vector<Timer> ended;
    std::copy_if(timers.begin(), timers.end(), std::back_inserter(ended), isDue);
    std::erase_if(timers, isDue);
    std::stable_sort(ended.begin(), ended.end(),
                     [](const Timer& a, const Timer& b) { return a.due < b.due; });
    for (const Timer& timer : ended)
        timer.coroutine.resume();
}

void Completions::Call(const std::vector<std::function<void()>>& callbacks) {
    for (const auto& callback : callbacks) {
        try {
            callback();
        } catch (...) {
            Console::Exception(std::current_exception());
        }
    }
}

void Completions::DropAll() {
    posted.clear();
    timers.clear();
    RunningTask::FreeAll();
}
