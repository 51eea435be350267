#pragma once

#include "platform/scene/Component.h"

#include <string>

class CharacterDetailsSectionData;

// Tells at the end of a story what became of its people.
class SummaryPanel : public Component {
public:
    virtual void Setup() = 0;
    virtual bool HasCharacterSectionValue(const CharacterDetailsSectionData& section) const = 0;
    virtual std::string GetCharacterSectionValue(const CharacterDetailsSectionData& section) const = 0;
    virtual std::string GetSummaryTitleText() const = 0;
    // Its lines end with "<br>".
    virtual std::string GetSummaryText() const = 0;
};
