#pragma once

#include <benchmark/benchmark.h>

#include <map>
#include <string>
#include <vector>

struct Limit;

// The table that ./bench prints: each benchmark's best round and, where it has a limit, whether it keeps it.
class Figures : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context& context) override;
    void ReportRuns(const std::vector<Run>& runs) override;
    void Finalize() override;

    // Everything ran, and no limit was missed.
    bool AreGood() const { return isGood; }

private:
    struct Figure {
        double milliseconds;
        std::map<std::string, double> counters;
    };

    void Add(const std::string& name, const Run& run);
    void Print(const std::string& name, const Figure& figure);
    void Check(const Figure& figure, const Limit& limit);

    std::vector<std::string> names; // in the order of the files
    std::map<std::string, Figure> figures;
    bool isGood = true;
};
