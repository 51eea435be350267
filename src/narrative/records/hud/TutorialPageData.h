#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>

// What a page teaches.
struct TutorialPageProperties : PropertyBlock {
    static const FieldTable table;

    std::string title;
    std::string description;
    std::string imagePath;
};

// A page of a tutorial.
class TutorialPageData : public NarrativeRecord {
public:
    static const RecordKind kind;

    TutorialPageProperties tutorialPageProperties;
};
