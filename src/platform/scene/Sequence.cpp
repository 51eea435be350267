/*
 * Runs the coroutines of components over the frames. Start lists a run before its body begins, and
 * ResumeDue and ResumeEndOfFrame walk that list. Resume goes on with the body or, once the run is
 * over, passes it to Finish, which destroys the coroutine and resumes whoever awaits it.
 */
#include "platform/scene/Sequence.h"

#include "platform/scene/Time.h"

#include <algorithm>
#include <utility>
#include <vector>

namespace {

std::vector<std::shared_ptr<Sequence::Run>> runs;

bool IsDue(const Sequence::Run& run) {
    // A wait begun in frame 10 is looked at from frame 11 on, so Seconds(0) still takes a frame.
    if (run.waitingSince >= Time::Frame())
        return false;
    switch (run.wait.kind) {
    case WaitKind::Frame:
        return true;
    case WaitKind::GameTime:
        return Time::Seconds() >= run.wait.until;
    case WaitKind::RealTime:
        return Time::RealSeconds() >= run.wait.until;
    case WaitKind::Condition:
        return run.wait.condition();
    case WaitKind::None:
    case WaitKind::EndOfFrame:
    case WaitKind::Child:
        return false;
    }
    return false;
}

bool IsOver(const Sequence::Run& run) {
    return run.isDone || run.isStopped || !run.owner;
}

} // namespace

Wait Seconds(double seconds) {
    return {WaitKind::GameTime, Time::Seconds() + seconds};
}

Wait RealSeconds(double seconds) {
    return {WaitKind::RealTime, Time::RealSeconds() + seconds};
}

void WaitAwaiter::await_suspend(std::coroutine_handle<>) {
    run->wait = std::move(wait);
    run->waitingSince = Time::Frame();
}

void Sequence::Stop() {
    // Only flagged, since a sequence may stop itself from its own body, where its coroutine can't
    // be destroyed. The body then runs up to its next wait.
    if (run)
        run->isStopped = true;
}

bool Sequence::IsRunning() const {
    return run && !IsOver(*run);
}

void Sequences::Start(const std::shared_ptr<Sequence::Run>& run) {
    runs.push_back(run);
}

int Sequences::CountRunning() {
    return static_cast<int>(
        std::count_if(runs.begin(), runs.end(), [](const auto& run) { return !IsOver(*run); }));
}

// Whoever awaits a sequence goes on in the frame in which it ends, however it ends.
void Sequences::Finish(Sequence::Run& run) {
    // The handle is cleared before destroy, so a second Finish finds none. The outcome lives in
    // the run and can still be collected.
    if (run.coroutine)
        std::exchange(run.coroutine, nullptr).destroy();
    for (const auto& waiting : std::exchange(run.waiting, {}))
        Resume(waiting);
}

void Sequences::Resume(const std::shared_ptr<Sequence::Run>& run) {
    if (!IsOver(*run)) {
        // Reset before the body goes on, because its next await writes the new wait here.
        run->wait = {};
        run->coroutine.resume();
    }
    if (IsOver(*run))
        Finish(*run);
}

void Sequences::ResumeDue() {
    // What starts during the walk has already run to its first wait and is left for the next call.
    const std::size_t count = runs.size();
    for (std::size_t i = 0; i < count; ++i) {
        const Sequence::Run& run = *runs[i];
        if (!run.coroutine)
            continue;
        const std::shared_ptr<Sequence::Run> kept = runs[i]; // the list may grow meanwhile
        if (IsOver(*kept)) {
            Finish(*kept);
            continue;
        }
        try {
            if (!IsDue(*kept))
                continue;
        } catch (...) { // a failing condition fails its sequence
            kept->outcome->Fail(std::current_exception());
            // Makes Resume skip the body and go straight to Finish.
            kept->isStopped = true;
        }
        Resume(kept);
    }
    std::erase_if(runs, [](const auto& run) { return !run->coroutine; });
}

void Sequences::ResumeEndOfFrame() {
    const std::size_t count = runs.size();
    for (std::size_t i = 0; i < count; ++i) {
        const std::shared_ptr<Sequence::Run> run = runs[i];
        if (run->coroutine && run->wait.kind == WaitKind::EndOfFrame)
            Resume(run);
    }
}

void Sequences::DropOrphans() {
    // The size is read anew each time, since Finish may resume others that start sequences.
    for (std::size_t i = 0; i < runs.size(); ++i)
        if (const auto run = runs[i]; run->coroutine && !run->owner)
            Finish(*run);
}

void Sequences::DropAll() {
    for (std::size_t i = 0; i < runs.size(); ++i) {
        runs[i]->waiting.clear();
        if (runs[i]->coroutine)
            std::exchange(runs[i]->coroutine, nullptr).destroy();
    }
    runs.clear();
}
