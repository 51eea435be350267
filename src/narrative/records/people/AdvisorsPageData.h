#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/people/ConnectionsPanelPageData.h"

#include <string>
#include <vector>

// The positions on a page of advisors.
struct AdvisorsPageProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    std::string imagePath;
    std::vector<std::string> positions;
};

// A page of the connections panel with the player's advisors.
class AdvisorsPageData : public ConnectionsPanelPageData {
public:
    static const RecordKind kind;

    AdvisorsPageProperties advisorsPageProperties;
};
