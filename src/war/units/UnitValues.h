#pragma once

class WarToken;

enum class UnitValue { Attack, Defence, LandSupport, NavalSupport };

// What a unit is worth at this moment, with all that adds to it or takes away. No value has a bound.
class UnitValues {
public:
    static int Of(const WarToken& unit, UnitValue value);
    // The part of it that isn't the type's own.
    static int ModifierOf(const WarToken& unit, UnitValue value);
};
