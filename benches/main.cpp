#include "Figures.h"
#include "game/GameProcess.h"

#include <benchmark/benchmark.h>

#include <string>
#include <vector>

// Of a few short rounds the best is closest to the truth on a machine that does other things as well. Taken
// in turns, a benchmark and its measure meet the same conditions.
static constexpr const char* manner[] = {"--benchmark_repetitions=3", "--benchmark_min_time=0.1",
                                         "--benchmark_enable_random_interleaving=true"};

int main(int count, char** arguments) {
    if (count == 3 && std::string(arguments[1]) == GameProcess::option)
        return GameProcess::Run(arguments[2]);

    std::vector<char*> all{arguments[0]};
    for (const char* option : manner)
        all.push_back(const_cast<char*>(option));
    all.insert(all.end(), arguments + 1, arguments + count); // later ones win
    int total = static_cast<int>(all.size());
    all.push_back(nullptr);
    benchmark::Initialize(&total, all.data());
    if (benchmark::ReportUnrecognizedArguments(total, all.data()))
        return 2;

    Figures figures;
    benchmark::RunSpecifiedBenchmarks(&figures);
    return figures.AreGood() ? 0 : 1;
}
