#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/people/ConnectionsPanelPageData.h"

#include <string>
#include <utility>
#include <vector>

// The composition that a page shows now, and its positions.
struct CompositionPageProperties : PropertyBlock {
    static const FieldTable table;

    std::string name;
    std::string imagePath;
    std::string title;
    std::string currentComposition;
    std::vector<std::string> positions;
};

// A page of the connections panel on how a body, such as the parliament, is made up.
class CompositionPageData : public ConnectionsPanelPageData {
public:
    static const RecordKind kind;

    const std::string& CurrentComposition() const { return compositionPageProperties.currentComposition; }
    void SetCurrentComposition(std::string name) {
        Store(compositionPageProperties.currentComposition, std::move(name));
    }

    CompositionPageProperties compositionPageProperties;
};
