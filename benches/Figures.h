#pragma once

#include <benchmark/benchmark.h>

#include <map>
#include <optional>
#include <string>
#include <vector>

struct Limit;

// The table that ./bench prints: each benchmark's best round and, where it has a limit, whether it keeps it.
class Figures : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context& context) override;
    void ReportRuns(const std::vector<Run>& runs) override;

    // What misses a limit, each with its measure: "BuildLargeScene|ParseAndMakeLargeScene".
    std::vector<std::string> Missing() const;
    void Print() const;
    // For another process, which adds it to its own.
    std::string ToText() const;
    void AddText(const std::string& text);

private:
    struct Figure {
        double milliseconds;
        std::map<std::string, double> counters;
    };

    void Add(const std::string& name, const Figure& figure);
    std::optional<double> ValueOf(const Figure& figure, const Limit& limit) const;
    bool IsMissed(const Figure& figure, const Limit& limit) const;
    void PrintLimit(const Figure& figure, const Limit& limit) const;

    std::vector<std::string> names; // in the order of the files
    std::map<std::string, Figure> figures;
};
