#include "Figures.h"
#include "FreshProcess.h"
#include "game/GameProcess.h"

#include <benchmark/benchmark.h>

#include <cstdio>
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

// A busy machine may slow a benchmark down and spare its measure, and memory that all the others have used
// isn't as quick as the game's: what misses a limit gets so many more tries, each in a fresh process.
static constexpr int moreTries = 3;
static constexpr const char* tryOption = "--try";

// What one round leaves free is there for the next: a virtual machine may take as long to hand memory out
// anew as the game to read its story into it.
static void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    mallopt(M_MMAP_THRESHOLD, 4 << 20); // as the game has it
#endif
}

static bool Initialize(std::vector<char*> options) {
    int count = static_cast<int>(options.size());
    options.push_back(nullptr);
    benchmark::Initialize(&count, options.data());
    return !benchmark::ReportUnrecognizedArguments(count, options.data());
}

static int Try(const char* filter) {
    Figures figures;
    benchmark::RunSpecifiedBenchmarks(&figures, filter);
    std::printf("%s", figures.ToText().c_str());
    return 0;
}

int main(int count, char** arguments) {
    const std::string option = count == 3 ? arguments[1] : "";
    if (option == GameProcess::option)
        return GameProcess::Run(arguments[2]);
    KeepFreedMemory();

    std::vector<char*> options{arguments[0]};
    for (const char* each : manner)
        options.push_back(const_cast<char*>(each));
    if (option != tryOption)
        options.insert(options.end(), arguments + 1, arguments + count); // later ones win
    if (!Initialize(options))
        return 2;
    if (option == tryOption)
        return Try(arguments[2]);

    Figures figures;
    benchmark::RunSpecifiedBenchmarks(&figures);
    for (int i = 0; i < moreTries && !figures.Missing().empty(); ++i)
        figures.AddText(FreshProcess::OutputOf(tryOption, figures.Missing()));
    figures.Print();
    return figures.AreGood() ? 0 : 1;
}
