#include "util/ProfilingData.h"

#include "platform/scene/Console.h"
#include "platform/scene/Sequence.h"
#include "platform/scene/Time.h"
#include "util/Log.h"
#include "util/Managers.h"

#include <array>
#include <charconv>
#include <cmath>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

struct ProfilingData::Run {
    std::string name;
    float reportingTimeMs = 0.0f;
    double startedAt = 0.0;
    bool isRunning = true;

    std::optional<std::string> scope;
    double scopeStartedAt = 0.0;
    std::vector<std::pair<std::string, float>> milliseconds; // in the order in which the scopes ended

    double Seconds() const { return Time::RealSeconds() - startedAt; }
};

namespace {

std::string TwoDecimals(double number) {
    std::array<char, 64> digits;
    const auto end =
        std::to_chars(digits.data(), digits.data() + digits.size(), number, std::chars_format::fixed, 2);
    return {digits.data(), end.ptr};
}

} // namespace

ProfilingData::ProfilingData(std::string profileName, int reportAfterSeconds) : run(std::make_shared<Run>()) {
    run->name = std::move(profileName);
    run->reportingTimeMs = static_cast<float>(reportAfterSeconds) * 1000.0f;
    run->startedAt = Time::RealSeconds();
    const bool isMonitored = reportAfterSeconds > 0 && reportAfterSeconds < std::numeric_limits<int>::max();
    if (isMonitored && Managers::Instance())
        Monitor(*Managers::Instance(), run);
}

ProfilingData::~ProfilingData() {
    if (run->scope)
        EndScope();
    Console::Information("<color=yellow>Profile " + run->name + " completed in " +
                         TwoDecimals(run->Seconds()) + " seconds</color>");
    for (const auto& [scope, milliseconds] : run->milliseconds)
        Console::Information("    <color=yellow>" + scope + " took " + TwoDecimals(milliseconds / 1000.0) +
                             "s</color>");
    run->isRunning = false;
}

ProfilingData::ProfileScope ProfilingData::Scope(std::string scopeName) {
    run->scope = std::move(scopeName);
    run->scopeStartedAt = Time::RealSeconds();
    return ProfileScope(*this);
}

void ProfilingData::EndScope() {
    if (!run->scope)
        return;
    const std::string scope = *std::exchange(run->scope, std::nullopt);
    for (const auto& known : run->milliseconds)
        if (known.first == scope)
            return;
    const double elapsed = std::floor((Time::RealSeconds() - run->scopeStartedAt) * 1000.0);
    run->milliseconds.emplace_back(scope, static_cast<float>(elapsed));
}

Sequence ProfilingData::Monitor(Managers& /*host*/, std::shared_ptr<Run> run) {
    while (run->isRunning && run->Seconds() * 1000.0 <= run->reportingTimeMs)
        co_await NextFrame();
    if (!run->isRunning)
        co_return;
    std::string report = run->name + " is still running after " + TwoDecimals(run->Seconds()) + "s";
    for (const auto& [scope, milliseconds] : run->milliseconds)
        report += "\n    " + scope + " took " + TwoDecimals(milliseconds / 1000.0) + "s";
    if (run->scope)
        report += "\n    " + *run->scope + " is last running";
    Log::Error(report, "", "MonitorProfiling", 167);
}
