#include "platform/scene/Console.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <typeinfo>

namespace {

bool isEnabled = true;
int writing = 0; // a listener that writes must not call itself for ever
constexpr int deepestWriting = 2;

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
    return status == 0 ? name.get() : type.name();
}

} // namespace

std::string DescribeError(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& exception) {
        return TypeName(typeid(exception)) + ": " + exception.what();
    } catch (...) {
        return "an error of unknown kind";
    }
}

Event<const ConsoleMessage&>& Console::OnMessage() {
    static Event<const ConsoleMessage&> onMessage;
    return onMessage;
}

Event<const ConsoleMessage&>& Console::OnEverything() {
    static Event<const ConsoleMessage&> onEverything;
    return onEverything;
}

void Console::SetEnabled(bool shouldBeEnabled) {
    isEnabled = shouldBeEnabled;
}
bool Console::IsEnabled() {
    return isEnabled;
}

void Console::Error(std::string text) {
    Write({std::move(text), "", ConsoleKind::Error});
}
void Console::Warning(std::string text) {
    Write({std::move(text), "", ConsoleKind::Warning});
}
void Console::Information(std::string text) {
    Write({std::move(text), "", ConsoleKind::Information});
}

void Console::Exception(const std::exception_ptr& error, const std::string& where) {
    Write({DescribeError(error), where, ConsoleKind::Exception});
}

void Console::Write(const ConsoleMessage& message) {
    if (writing >= deepestWriting)
        return;
    ++writing;
    try {
        OnEverything().Raise(message);
        if (isEnabled || message.kind == ConsoleKind::Exception)
            OnMessage().Raise(message);
    } catch (...) {
        // A failing listener has nobody left to tell.
    }
    --writing;
}
