#pragma once

class WarFragmentData;

// The story's counts of units and losses at the beginning of a phase.
//
// A phase that was broken off begins anew with the units of the one before, and so must the counts: a unit
// that fell in the lost attempt would stand on the map and among the dead.
class WarStock {
public:
    // Brings the counts back where the active save knows this phase's beginning, else keeps them there.
    static void Begin(const WarFragmentData& fragment);
};
