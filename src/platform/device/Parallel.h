#pragma once

#include <cstddef>
#include <functional>

// Calls the work once for each index below count, on all of the machine's cores, and returns when
// everything is done. The pieces must not touch each other. An error is thrown again here; of several,
// the one with the lowest index.
void InParallel(std::size_t count, const std::function<void(std::size_t index)>& work);
