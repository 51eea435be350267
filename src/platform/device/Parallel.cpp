#include "platform/device/Parallel.h"

#include <SDL_thread.h>

#include <algorithm>
#include <atomic>
#include <exception>
#include <thread>
#include <vector>

void InParallel(std::size_t count, const std::function<void(std::size_t index)>& work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::exception_ptr> errors(count);
    const auto takeWork = [&] {
        for (std::size_t index = next++; index < count; index = next++) {
            try {
                work(index);
            } catch (...) {
                errors[index] = std::current_exception();
            }
        }
    };
    {
        std::vector<std::jthread> helpers; // joined at the end of this block
        const std::size_t workers = std::min<std::size_t>(std::thread::hardware_concurrency(), count);
        for (std::size_t helper = 1; helper < workers; ++helper)
            helpers.emplace_back([&] {
                takeWork();
                SDL_TLSCleanup(); // its last error; the caller's own holds the window that it draws in
            });
        takeWork();
    }
    for (const std::exception_ptr& error : errors)
        if (error)
            std::rethrow_exception(error);
}
