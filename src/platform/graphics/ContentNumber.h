#pragma once

// Tells pictures and meshes apart by what they hold, also when one takes another's place in memory: a number
// is never given twice.
class ContentNumber {
public:
    static long long Next() { return ++last; }

private:
    static inline long long last = 0;
};
