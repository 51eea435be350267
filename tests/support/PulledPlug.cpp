#include "support/PulledPlug.h"

#include <csignal>
#include <cstdio>

#include <fcntl.h>
#include <sys/syscall.h>
#include <unistd.h>

namespace {

int writesLeft = -1; // none: the plug stays in

void CountWrite() {
    if (writesLeft == 0)
        raise(SIGKILL);
    if (writesLeft > 0)
        --writesLeft;
}

} // namespace

void PulledPlug::After(int writes) {
    writesLeft = writes;
}

// The whole program calls these instead of the C library's.
int rename(const char* from, const char* to) noexcept {
    CountWrite();
    return static_cast<int>(syscall(SYS_renameat2, AT_FDCWD, from, AT_FDCWD, to, 0));
}

int unlink(const char* path) noexcept {
    CountWrite();
    return static_cast<int>(syscall(SYS_unlinkat, AT_FDCWD, path, 0));
}
