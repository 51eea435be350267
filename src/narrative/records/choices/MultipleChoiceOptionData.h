#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/choices/PagedDecisionPanelPageOptionData.h"

#include <string>

// When an option is offered, and what ticking it changes.
struct MultipleChoiceOptionProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string condition;
    std::string instruction;
    int panelCounterIncrement = 0;
    int panelBarIncrement = 0;
};

// An option that can be ticked on a page.
class MultipleChoiceOptionData : public PagedDecisionPanelPageOptionData {
public:
    static const RecordKind kind;

    MultipleChoiceOptionProperties multipleChoiceOptionProperties;
};
