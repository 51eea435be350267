#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/people/ConnectionsPanelPageData.h"

#include <string>
#include <vector>

// The factions and positions on a page.
struct FactionsPageProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    std::string imagePath;
    std::vector<std::string> factions;
    std::vector<std::string> positions;
};

// A page of the connections panel with factions and those who speak for them.
class FactionsPageData : public ConnectionsPanelPageData {
public:
    static const RecordKind kind;

    FactionsPageProperties factionsPageProperties;
};
