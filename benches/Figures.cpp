#include "Figures.h"

#include "Limits.h"

#include <algorithm>
#include <cstdio>
#include <limits>
#include <sstream>
#include <stdexcept>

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
        if (run.run_type == Run::RT_Iteration) {
            Figure figure{MillisecondsOf(run), {}};
            if (figure.milliseconds == 0.0) // the library's own way to give up
                throw std::runtime_error("gave up without an exception that says why");
            for (const auto& [counter, value] : run.counters)
                figure.counters[counter] = value;
            Add(name, figure);
        }
    }
}

void Figures::Add(const std::string& name, const Figure& figure) {
    const auto [known, isNew] = figures.emplace(name, figure);
    if (isNew)
        names.push_back(name);
    known->second.milliseconds = std::min(known->second.milliseconds, figure.milliseconds);
    for (auto& [counter, value] : known->second.counters)
        value = std::min(value, figure.counters.at(counter));
}

// Nothing without the measure, which a filter may have left out.
std::optional<double> Figures::ValueOf(const Figure& figure, const Limit& limit) const {
    if (limit.kind == Limit::Kind::Milliseconds)
        return figure.milliseconds;
    if (limit.kind == Limit::Kind::Count) {
        const auto counter = figure.counters.find(limit.of);
        return counter == figure.counters.end() ? std::numeric_limits<double>::infinity() : counter->second;
    }
    const auto measure = figures.find(limit.of);
    if (measure == figures.end())
        return std::nullopt;
    return figure.milliseconds / measure->second.milliseconds;
}

bool Figures::IsMissed(const Figure& figure, const Limit& limit) const {
    const std::optional<double> value = ValueOf(figure, limit);
    return value && !(*value <= limit.most);
}

std::vector<std::string> Figures::Missing() const {
    std::vector<std::string> missing;
    for (const Limits::Line& line : Limits::All()) {
        const auto figure = figures.find(line.benchmark);
        if (figure != figures.end() && IsMissed(figure->second, line.limit))
            missing.push_back(line.benchmark +
                              (line.limit.kind == Limit::Kind::Times ? "|" + line.limit.of : ""));
    }
    return missing;
}

std::string Figures::ToText() const {
    std::ostringstream text;
    text.precision(std::numeric_limits<double>::max_digits10);
    for (const std::string& name : names) {
        const Figure& figure = figures.at(name);
        text << name << ' ' << figure.milliseconds;
        for (const auto& [counter, value] : figure.counters)
            text << ' ' << counter << ' ' << value;
        text << '\n';
    }
    return text.str();
}

void Figures::AddText(const std::string& text) {
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string name;
        Figure figure{};
        if (!(words >> name >> figure.milliseconds)) {
            std::printf("%s\n", line.c_str()); // it was asked for: the list of benchmarks, say
            continue;
        }
        std::string counter;
        for (double value = 0.0; words >> counter >> value;)
            figure.counters[counter] = value;
        Add(name, figure);
    }
}

void Figures::Print() const {
    for (const std::string& name : names) {
        const Figure& figure = figures.at(name);
        std::printf("%-48s %10.3f ms", name.c_str(), figure.milliseconds);
        for (const auto& [counter, value] : figure.counters)
            std::printf("  %s %g", counter.c_str(), value);
        for (const Limits::Line& line : Limits::All())
            if (line.benchmark == name)
                PrintLimit(figure, line.limit);
        std::printf("\n");
    }
}

void Figures::PrintLimit(const Figure& figure, const Limit& limit) const {
    const std::optional<double> value = ValueOf(figure, limit);
    if (!value)
        std::printf("  | %s wasn't measured", limit.of.c_str());
    else if (limit.kind == Limit::Kind::Times)
        std::printf("  | %.2f times %s, at most %g", *value, limit.of.c_str(), limit.most);
    else if (limit.kind == Limit::Kind::Count)
        std::printf("  | %s at most %g", limit.of.c_str(), limit.most);
    else
        std::printf("  | at most %g ms", limit.most);
    if (IsMissed(figure, limit))
        std::printf("  MISSED");
}
