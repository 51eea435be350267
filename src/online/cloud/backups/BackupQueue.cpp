#include "online/cloud/backups/BackupQueue.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Time.h"
#include "util/Log.h"

#include <algorithm>
#include <deque>

namespace {

constexpr double patience = 3.0; // seconds
double latestSave = -patience;   // when it was handed over

std::deque<BackupQueue::Operation> operations;
int runningGeneration = -1; // the RunningTask::Generation in which Run works; -1 while it doesn't

Task<> Run() {
    co_await Milliseconds{0};
    while (!operations.empty()) {
        const BackupQueue::Operation operation = operations.front();
        operations.pop_front();
        if (CloudDevice::HasAccount() && operation.player == CloudDevice::User().id) {
            try {
                const Task<> work = operation.work(operation.saveFile);
                co_await work;
            } catch (const std::exception& failure) {
                Log::Info(failure.what());
            }
        }
        operation.onEnded();
        if (operation.callback)
            Completions::Call({operation.callback});
    }
    runningGeneration = -1;
}

} // namespace

void BackupQueue::Add(Operation operation) {
    // Another generation means that the game was shut down and begun again, as tests do.
    if (runningGeneration != RunningTask::Generation())
        operations.clear();
    if (operation.saveFile)
        latestSave = Time::RealSeconds();
    operation.player = CloudDevice::User().id;
    const bool isKnown = std::ranges::any_of(operations, [&](const Operation& known) {
        return known.work == operation.work && known.player == operation.player &&
               known.saveFile == operation.saveFile && !operation.callback;
    });
    if (!isKnown)
        operations.push_back(std::move(operation));
    if (std::exchange(runningGeneration, RunningTask::Generation()) != RunningTask::Generation())
        Run();
}

bool BackupQueue::IsSending() {
    return runningGeneration == RunningTask::Generation() && Time::RealSeconds() < latestSave + patience;
}
