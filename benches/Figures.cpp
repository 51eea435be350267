#include "Figures.h"

#include "Limits.h"

#include <algorithm>
#include <cstdio>

namespace {

// What was told to measure by the clock, it is; all else by processor time.
double MillisecondsOf(const benchmark::BenchmarkReporter::Run& run) {
    const bool isByClock = run.run_name.time_type == "manual_time";
    const double time = isByClock ? run.GetAdjustedRealTime() : run.GetAdjustedCPUTime();
    return time / benchmark::GetTimeUnitMultiplier(run.time_unit) * 1000.0;
}

} // namespace

bool Figures::ReportContext(const Context&) {
    return true;
}

void Figures::ReportRuns(const std::vector<Run>& runs) {
    for (const Run& run : runs) {
        std::string name = run.run_name.function_name;
        if (!run.run_name.args.empty())
            name += "/" + run.run_name.args;
        if (run.error_occurred) {
            std::printf("%-48s FAILED: %s\n", name.c_str(), run.error_message.c_str());
            isGood = false;
        } else if (run.run_type == Run::RT_Iteration) {
            Add(name, run);
        }
    }
}

void Figures::Add(const std::string& name, const Run& run) {
    Figure figure{MillisecondsOf(run), {}};
    for (const auto& [counter, value] : run.counters)
        figure.counters[counter] = value;
    const auto [known, isNew] = figures.emplace(name, figure);
    if (isNew)
        names.push_back(name);
    known->second.milliseconds = std::min(known->second.milliseconds, figure.milliseconds);
    for (auto& [counter, value] : known->second.counters)
        value = std::min(value, figure.counters[counter]);
}

void Figures::Finalize() {
    for (const std::string& name : names)
        Print(name, figures.at(name));
}

void Figures::Print(const std::string& name, const Figure& figure) {
    std::printf("%-48s %10.3f ms", name.c_str(), figure.milliseconds);
    for (const auto& [counter, value] : figure.counters)
        std::printf("  %s %g", counter.c_str(), value);
    for (const Limits::Line& line : Limits::All())
        if (line.benchmark == name)
            Check(figure, line.limit);
    std::printf("\n");
}

void Figures::Check(const Figure& figure, const Limit& limit) {
    double value = figure.milliseconds;
    if (limit.kind == Limit::Kind::Count) {
        const auto counter = figure.counters.find(limit.of);
        value = counter == figure.counters.end() ? -1.0 : counter->second;
        std::printf("  | %s at most %g", limit.of.c_str(), limit.most);
    } else if (limit.kind == Limit::Kind::Times) {
        const auto measure = figures.find(limit.of);
        if (measure == figures.end()) {
            std::printf("  | %s wasn't measured", limit.of.c_str());
            return;
        }
        value /= measure->second.milliseconds;
        std::printf("  | %.2f times %s, at most %g", value, limit.of.c_str(), limit.most);
    } else {
        std::printf("  | at most %g ms", limit.most);
    }
    if (value >= 0.0 && value <= limit.most)
        return;
    std::printf("  MISSED");
    isGood = false;
}
