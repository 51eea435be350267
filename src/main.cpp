#include "platform/device/Program.h"

int main(int count, char** arguments) {
    int exitCode = 0;
    const std::optional<ProgramOptions> options = Program::ReadOptions(count, arguments, exitCode);
    return options ? Program::Run(*options) : exitCode;
}
