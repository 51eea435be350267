#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// The variables along the axes, how far they run, and where the player's place on the grid is kept.
struct CompassConfigurationProperties : PropertyBlock {
    static const FieldTable table;

    std::string xVariable;
    std::string yVariable;
    int minX = 0;
    int maxX = 0;
    int minY = 0;
    int maxY = 0;
    std::string gridXVariable; // set by the compass
    std::string gridYVariable;
    bool flipPlayerXAxis = false;
    bool flipPlayerYAxis = false;
    std::string topTitle;
    std::string bottomTitle;
    std::string leftTitle;
    std::string rightTitle;
};

// The two axes of a compass.
class CompassConfigurationData : public NarrativeRecord {
public:
    static const RecordKind kind;

    // Where a player with that value of the variable stands, counted from the middle.
    int GridX(int value, int gridElementCount) const;
    int GridY(int value, int gridElementCount) const;

    CompassConfigurationProperties compassConfigurationProperties;
    AppBundleProperties appBundleProperties;
};
