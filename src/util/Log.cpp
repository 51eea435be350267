#include "util/Log.h"

#include "platform/device/Device.h"
#include "platform/device/Files.h"
#include "platform/scene/Console.h"
#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"
#include "util/Platform.h"

Log::LoggingLevel Log::loggingLevel = LoggingLevel::Error;

namespace {

struct Caller {
    std::string_view className;
    std::string_view methodName;
};

// Takes the names out of "virtual void SaveFile::Save(int)". A function inside a method counts as the method.
Caller FindCaller(const std::source_location& location) {
    std::string_view function = location.function_name();
    function = function.substr(0, function.find('('));
    function.remove_prefix(function.rfind(' ') + 1);
    const std::size_t method = function.rfind("::");
    if (method == std::string_view::npos)
        return {"", function};
    std::string_view className = function.substr(0, method);
    const std::size_t scope = className.rfind("::");
    if (scope != std::string_view::npos)
        className.remove_prefix(scope + 2);
    return {className == "{anonymous}" ? "" : className, function.substr(method + 2)};
}

std::string BeginLine(std::string_view kind) {
    return "[" + Device::ApplicationVersion() + "] " +
           DateTimeFormats::Format(Time::Local(), DateTimeFormats::SortableFormat) + " - " +
           std::string(kind);
}

std::string ComposeLine(std::string_view kind, std::string_view message, std::string_view className,
                        std::string_view methodName, int lineNumber) {
    std::string line = BeginLine(kind) + " - ";
    line.append(className).append(".").append(methodName).append("():").append(std::to_string(lineNumber));
    return line.append(" - Message: ").append(message);
}

// One file a day. That a line can't be written is no reason to stop whoever reports it.
void AppendToDay(const std::string& folder, const std::string& name, const std::string& line) {
    const std::string day = DateTimeFormats::Format(Time::Local(), DateTimeFormats::DayFormat);
    Files::Append(folder + "/" + name + "_" + day + ".log", line + "\n");
}

void AppendToLog(const std::string& line) {
    AppendToDay(Device::DataFolder() + (Platform::IsMobile() ? "" : "/Logs"), "log", line);
}

} // namespace

void Log::Error(std::string_view message, const std::source_location& location) {
    const Caller caller = FindCaller(location);
    Error(message, caller.className, caller.methodName, static_cast<int>(location.line()));
}

void Log::Error(std::string_view message, std::string_view className, std::string_view methodName,
                int lineNumber) {
    const std::string line = ComposeLine("ERROR", message, className, methodName, lineNumber);
    Console::Error(line);
    if (loggingLevel == LoggingLevel::None)
        return;
    AppendToLog(line);
    OnError().Raise(message);
}

Event<std::string_view>& Log::OnError() {
    static Event<std::string_view> onError;
    return onError;
}

void Log::Info(std::string_view message, const std::source_location& location) {
    const Caller caller = FindCaller(location);
    Info(message, caller.className, caller.methodName, static_cast<int>(location.line()));
}

void Log::Info(std::string_view message, std::string_view className, std::string_view methodName,
               int lineNumber) {
    const std::string line = ComposeLine("INFO", message, className, methodName, lineNumber);
    Console::Information(line);
    if (loggingLevel == LoggingLevel::Info)
        AppendToLog(line);
}

void Log::Diagnostics(std::string_view message) {
    const std::string line = BeginLine("DIAGNOSTICS") + " - Message: " + std::string(message);
    Console::Information(line);
    AppendToDay(Device::DataFolder() + "/Diagnostics", "diagnostics", line);
}

ProfilingData Log::BeginProfiling(std::string profileName, int reportAfterSeconds) {
    return ProfilingData(std::move(profileName), reportAfterSeconds);
}
