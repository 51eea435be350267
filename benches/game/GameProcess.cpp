#include "game/GameProcess.h"

#include "FreshProcess.h"
#include "game/PlayedGame.h"
#include "platform/Program.h"
#include "platform/scene/Time.h"

#include <cstdio>
#include <ctime>
#include <fstream>
#include <map>
#include <sstream>

#include <unistd.h>

namespace {

constexpr double settlingSeconds = 6.0;
constexpr double restSeconds = 10.0;

const std::map<std::string, PlayedGame::Place> places{{"menu", PlayedGame::Place::Menu},
                                                      {"map", PlayedGame::Place::Map},
                                                      {"conversation", PlayedGame::Place::Conversation},
                                                      {"war", PlayedGame::Place::War}};

double ProcessorSeconds() {
    timespec time{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

// Without the files that are mapped: the graphics driver's own grow with every version.
double Megabytes() {
    long all = 0;
    long resident = 0;
    long ofFiles = 0;
    std::ifstream("/proc/self/statm") >> all >> resident >> ofFiles;
    return static_cast<double>((resident - ofFiles) * sysconf(_SC_PAGESIZE)) / (1 << 20);
}

void PlayFor(double seconds) {
    const double end = Time::RealSeconds() + seconds;
    while (Time::RealSeconds() < end)
        Program::PlayFrame();
}

} // namespace

int GameProcess::Run(const std::string& place) {
    PlayedGame game(places.at(place), {1280, 720}, PlayedGame::Pace::Players);
    PlayFor(settlingSeconds);
    const double before = ProcessorSeconds();
    PlayFor(restSeconds);
    std::printf("%f %f %f\n", (ProcessorSeconds() - before) / restSeconds, Megabytes(), game.SecondsToMenu());
    return 0;
}

GameProcess::Figures GameProcess::Measure(const std::string& place) {
    Figures figures{};
    std::istringstream output(FreshProcess::OutputOf({option, place}));
    output >> figures.processorShare >> figures.megabytes >> figures.secondsToMenu;
    return figures;
}
