#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/choices/PagedDecisionPanelPageOptionData.h"

#include <string>

// When an option is offered, and what choosing it changes.
struct CarouselChoiceOptionProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string condition;
    std::string instruction;
    int panelCounterIncrement = 0;
    int panelBarIncrement = 0;
};

// An option of a carousel page.
class CarouselChoiceOptionData : public PagedDecisionPanelPageOptionData {
public:
    static const RecordKind kind;

    CarouselChoiceOptionProperties carouselChoiceOptionProperties;
};
