#include "Figures.h"
#include "game/GameProcess.h"

#include <benchmark/benchmark.h>

#include <limits>
#include <string>
#include <vector>

#ifdef __GLIBC__
#include <malloc.h>
#endif

// Of a few short rounds the best is closest to the truth on a machine that does other things as well. Taken
// in turns, a benchmark and its measure meet the same conditions.
static constexpr const char* manner[] = {"--benchmark_repetitions=3", "--benchmark_min_time=0.1",
                                         "--benchmark_enable_random_interleaving=true"};

// A busy machine may slow a benchmark down and spare its measure: what misses a limit gets so many more
// tries.
static constexpr int moreTries = 3;

// What one round leaves free is there for the next: a virtual machine may take as long to hand memory out
// anew as the game to read its story into it.
static void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    mallopt(M_MMAP_THRESHOLD, 4 << 20); // as the game has it
#endif
}

int main(int count, char** arguments) {
    if (count == 3 && std::string(arguments[1]) == GameProcess::option)
        return GameProcess::Run(arguments[2]);
    KeepFreedMemory();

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
    for (int i = 0; i < moreTries && !figures.Missing().empty(); ++i)
        benchmark::RunSpecifiedBenchmarks(&figures, figures.Missing());
    figures.Print();
    return figures.AreGood() ? 0 : 1;
}
