#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// Whether a bundle is part of the game, and which sets of variables it brings into the saves.
struct AppBundleConfigurationProperties : PropertyBlock {
    static const FieldTable table;

    bool isIncluded = false;
    std::vector<std::string> includedVariableSets;
};

// A bundle of content that a build ships with or leaves out.
class AppBundleData : public NarrativeRecord {
public:
    static const RecordKind kind;

    AppBundleConfigurationProperties appBundleConfigurationProperties;
};
