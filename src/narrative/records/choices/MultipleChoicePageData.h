#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/choices/PagedDecisionPanelPageData.h"

#include <string>
#include <vector>

// The options of a page and how many of them may be ticked.
struct MultipleChoicePageProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string subtitle;
    int minimumChoiceCount = 0;
    int maximumChoiceCount = 0; // -1: as many as there are
    std::vector<std::string> options;
};

// A page on which several options can be ticked.
class MultipleChoicePageData : public PagedDecisionPanelPageData {
public:
    static const RecordKind kind;

    MultipleChoicePageProperties multipleChoicePageProperties;
};
