#include "platform/Program.h"
#include "util/Platform.h"

int main(int count, char** arguments) {
    int exitCode = 0;
    const std::optional<ProgramOptions> options = Program::ReadOptions(count, arguments, exitCode);
    if (!options)
        return exitCode;
    Platform::forceEnableMobileBackend = options->isMobile;
    return Program::Run(*options);
}
