#pragma once

#include <initializer_list>
#include <string>
#include <utility>
#include <vector>

// What a benchmark may cost at most.
struct Limit {
    enum class Kind { Milliseconds, Times, Count };

    Kind kind;
    double most;
    std::string of; // the benchmark that is the measure, or the name of the counter
};

// Processor time of one round.
inline Limit Milliseconds(double most) {
    return {Limit::Kind::Milliseconds, most, {}};
}
// As many times what another benchmark takes: the only honest limit for what depends on the machine.
inline Limit Times(double most, std::string benchmark) {
    return {Limit::Kind::Times, most, std::move(benchmark)};
}
// A counter that the benchmark sets in state.counters.
inline Limit Count(std::string counter, double most) {
    return {Limit::Kind::Count, most, std::move(counter)};
}

// The limits of a file's benchmarks, a line each. ./bench prints them beside the figures and marks what
// misses:
//
//   const Limits limits{
//       {"BuildLargeScene", Times(2.0, "ParseAndMakeLargeScene")},
//       {"FrameOfManyComponents", Milliseconds(0.5)},
//   };
class Limits {
public:
    struct Line {
        std::string benchmark; // with its arguments: "Frame/conversation:1"
        Limit limit;
    };
    Limits(std::initializer_list<Line> lines);

    static const std::vector<Line>& All();
};
