#pragma once

#include "platform/scene/Event.h"
#include "util/ProfilingData.h"

#include <source_location>
#include <string>
#include <string_view>

// Where the game writes what went wrong.
//
// An error goes to the console, to the day's log file on the device and to those who listen. A file that
// can't be written never disturbs whoever reports something: the rest still happens.
class Log {
public:
    enum class LoggingLevel { Error = 0, Info = 1, None = 2 };

    static void Error(std::string_view message,
                      const std::source_location& caller = std::source_location::current());
    static void Error(std::string_view message, std::string_view className, std::string_view methodName,
                      int lineNumber);

    // Reaches the file only at level Info.
    static void Info(std::string_view message,
                     const std::source_location& caller = std::source_location::current());
    static void Info(std::string_view message, std::string_view className, std::string_view methodName,
                     int lineNumber);

    // Reports of the database's checks: a file of their own.
    static void Diagnostics(std::string_view message);

    // Times the named stages of a long operation; one that runs longer than the given seconds is reported.
    static ProfilingData BeginProfiling(std::string profileName, int reportAfterSeconds);

    // The words of every error, for whoever counts them elsewhere.
    static Event<std::string_view>& OnError();

    static LoggingLevel loggingLevel;
};
