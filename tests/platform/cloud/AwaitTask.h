#pragma once

#include "platform/scene/FrameLoop.h"
#include "platform/scene/Task.h"

#include <chrono>
#include <stdexcept>
#include <thread>

// Steps frames until the task is done. A server needs real time, whatever the game's clock says.
template <typename T>
T AwaitTask(const Task<T>& task) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!task.IsDone()) {
        if (std::chrono::steady_clock::now() > end)
            throw std::runtime_error("The task doesn't end");
        FrameLoop::Step();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return task.Result();
}
