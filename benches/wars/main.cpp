// Fights whole wars for those who write operations: `./wars --help`.

#include "platform/scene/Texts.h"
#include "war/WarManagers.h"
#include "war/tiles/WarTileManager.h"
#include "wars/SimulatedWar.h"
#include "wars/WarPlans.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <stdexcept>

namespace {

using Options = std::map<std::string, std::string>;

Options Read(int count, char** arguments) {
    Options options = {{"--games", "200"},       {"--operation", "Vexla_Operation_Merrowick"},
                       {"--supply", "Junction"}, {"--player", ""},
                       {"--without", ""},        {"--assets", ""},
                       {"--timed", ""}};
    for (int i = 1; i < count; i += 2) {
        if (!options.contains(arguments[i]) || i + 1 == count)
            throw std::runtime_error("see ./wars --help");
        options[arguments[i]] = arguments[i + 1];
    }
    return options;
}

int Games(const Options& options) {
    const std::string& asked = options.at("--games");
    const int games = ParseNumber<int>(asked).value_or(0);
    if (games <= 0)
        throw std::runtime_error("--games is a number from 1 on, not \"" + asked + "\"");
    return games;
}

// An option that may be left out, or names one of these.
void ExpectOneOf(const std::vector<std::string>& names, const Options& options, const std::string& option) {
    const std::string& asked = options.at(option);
    if (asked.empty() || std::ranges::find(names, asked) != names.end())
        return;
    std::string known;
    for (const std::string& name : names)
        known += (known.empty() ? "" : ", ") + name;
    throw std::runtime_error(option + " is one of " + known + ", not \"" + asked + "\"");
}

void ExpectKnownNames(const Options& options) {
    std::vector<std::string> players;
    for (const WarPlan& plan : WarPlan::All())
        players.push_back(plan.name);
    ExpectOneOf(players, options, "--player");
    ExpectOneOf(WarPlan::Orders(), options, "--without");
}

void Tell(const WarPlan& plan, const std::vector<SimulatedWar::Result>& results) {
    double taken = 0, once = 0, lost = 0, turns = 0, enemyTurns = 0, seconds = 0;
    for (const SimulatedWar::Result& result : results) {
        taken += result.isTaken;
        once += result.wasTaken;
        lost += result.isHomeLost;
        turns += result.turn;
        enemyTurns += result.enemyTurns;
        seconds += result.enemySeconds;
    }
    const double games = static_cast<double>(results.size());
    std::printf("%-9s %-29s %5.1f %% %8.1f %% %7.1f %9.1f %%", plan.name, plan.explanation,
                100 * taken / games, 100 * once / games, once > 0 ? turns / once : 0.0, 100 * lost / games);
    if (seconds > 0)
        std::printf(" %9.1f s", seconds / enemyTurns);
    std::printf("\n");
    std::fflush(stdout);
}

void Run(const Options& options) {
    const int games = Games(options);
    ExpectKnownNames(options);
    SimulatedWar war(options.at("--assets"), options.at("--operation"));
    const WarPlan::Aims aims{war.Town(), options.at("--supply"), options.at("--without")};
    if (!Map().GetTileByName(aims.supply))
        throw std::runtime_error("--supply: there is no tile \"" + aims.supply + "\"");
    const bool isTimed = !options.at("--timed").empty();
    std::printf("%-39s %7s %10s %7s %11s%s\n", "who fights for it", "has it", "took it", "in turn",
                "home lost", isTimed ? "  its turn" : "");
    for (const WarPlan& plan : WarPlan::All()) {
        if (!options.at("--player").empty() && options.at("--player") != plan.name)
            continue;
        std::vector<SimulatedWar::Result> results;
        for (int game = 0; game < games; ++game)
            results.push_back(war.Fight(
                1000 + static_cast<unsigned>(game), [&](WarPlayer& player) { plan.play(player, aims); },
                isTimed));
        Tell(plan, results);
    }
}

} // namespace

int main(int count, char** arguments) {
    try {
        Run(Read(count, arguments));
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "wars: %s\n", error.what());
        return 1;
    }
}
