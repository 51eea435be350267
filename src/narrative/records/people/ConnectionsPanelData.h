#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/RecordField.h"
#include "narrative/records/people/ConnectionsPanelPageData.h"

#include <string>
#include <vector>

// The pages of the connections panel, in order.
struct ConnectionsPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::vector<std::string> pages;
};

// The panel of the people around the player, made of pages.
class ConnectionsPanelData : public ConnectionsPanelPageData {
public:
    static const RecordKind kind;

    ConnectionsPanelProperties connectionsPanelProperties;
    AppBundleProperties appBundleProperties;
};
