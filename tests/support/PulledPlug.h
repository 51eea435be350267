#pragma once

// Kills this process in the middle of its work, always at the same place: a test forks, and goes on with what
// then lies on the disk.
class PulledPlug {
public:
    // So many files can still be replaced or deleted.
    static void After(int writes);
};
