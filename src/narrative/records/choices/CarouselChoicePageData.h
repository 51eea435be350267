#pragma once

#include "narrative/records/RecordField.h"
#include "narrative/records/choices/PagedDecisionPanelPageData.h"

#include <string>
#include <vector>

// The options of a carousel, in order.
struct CarouselChoicePageProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string imagePath;
    std::vector<std::string> options;
};

// A page that turns through its options one at a time.
class CarouselChoicePageData : public PagedDecisionPanelPageData {
public:
    static const RecordKind kind;

    CarouselChoicePageProperties carouselChoicePageProperties;
};
