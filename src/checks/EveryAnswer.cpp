#include "checks/EveryAnswer.h"

#include <algorithm>

std::size_t EveryAnswer::Choose(std::size_t count) {
    if (depth == answers.size())
        answers.push_back({0, count});
    return std::min(answers[depth++].first, count - 1); // by chance fewer may be open than the last time
}

bool EveryAnswer::Next() {
    depth = 0;
    while (!answers.empty() && answers.back().first + 1 == answers.back().second)
        answers.pop_back();
    if (answers.empty())
        return false;
    ++answers.back().first;
    return true;
}
