#include "Figures.h"
#include "FreshProcess.h"
#include "game/GameProcess.h"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <exception>
#include <iterator>
#include <limits>
#include <sstream>
#include <string>
#include <vector>

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <unistd.h>

using Options = std::vector<std::string>;

// Each benchmark is measured in a process of its own: memory that others have used isn't as quick as the
// game's, what they have loaded may be another war's, and one that fails takes nothing with it.
static constexpr const char* measure = "measure";

// Of a few short rounds the best is closest to the truth on a machine that does other things as well.
// Without --v=-1 newer versions of the library ask for a unit of time each time, which older ones refuse.
static const Options manner{measure, "--benchmark_repetitions=3", "--benchmark_min_time=0.1",
                            "--benchmark_enable_random_interleaving=true", "--v=-1"};

// A busy machine may slow a benchmark down and spare its measure: what misses a limit gets so many more
// tries, in which the two take turns.
static constexpr int moreTries = 3;

// What one round leaves free is there for the next: a virtual machine may take as long to hand memory out
// anew as the game to read its story into it.
static void KeepFreedMemory() {
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    mallopt(M_MMAP_THRESHOLD, 4 << 20); // as the game has it
#endif
}

static int Measure(int count, char** options) {
    KeepFreedMemory();
    benchmark::Initialize(&count, options);
    Figures figures;
    benchmark::RunSpecifiedBenchmarks(&figures);
    std::printf("%s", figures.ToText().c_str());
    return 0;
}

static std::string OutputWith(const Options& asked, const std::string& last) {
    Options options = manner;
    options.insert(options.end(), asked.begin(), asked.end()); // later ones win
    options.push_back(last);
    return FreshProcess::OutputOf(options);
}

// False when one of them fails.
static bool Add(Figures& figures, const std::string& names, const Options& asked) {
    try {
        figures.AddText(OutputWith(asked, "--benchmark_filter=^(" + names + ")(/|$)"));
        return true;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%-62s FAILED: %s\n", names.c_str(), error.what());
        return false;
    }
}

// The next line covers it.
static void ShowProgress(std::size_t number, std::size_t count, const std::string& names) {
    if (isatty(STDERR_FILENO))
        std::fprintf(stderr, "%3zu/%zu %-55.55s\r", number, count, names.c_str());
}

static int MeasureAll(int count, char** options) {
    const Options asked(options + 1, options + count);
    benchmark::Initialize(&count, options);
    if (benchmark::ReportUnrecognizedArguments(count, options))
        return 2;
    std::istringstream list(OutputWith(asked, "--benchmark_list_tests"));
    std::vector<std::string> names(std::istream_iterator<std::string>(list), {});
    Figures figures;
    bool haveAllRun = true;
    for (int i = 0; i <= moreTries; ++i) {
        for (std::size_t k = 0; k < names.size(); ++k) {
            ShowProgress(k + 1, names.size(), names[k]);
            haveAllRun &= Add(figures, names[k], asked);
        }
        names = figures.Missing();
    }
    figures.Print();
    return haveAllRun && names.empty() ? 0 : 1;
}

int main(int count, char** arguments) {
    const std::string task = count > 1 ? arguments[1] : "";
    try {
        if (task == GameProcess::option)
            return GameProcess::Run(arguments[2]);
        if (task == measure)
            return Measure(count - 1, arguments + 1);
        return MeasureAll(count, arguments);
    } catch (const std::exception& error) {
        std::printf("%s\n", error.what()); // to the process that waits for this one
        return 1;
    }
}
