#pragma once

#include "platform/scene/Ref.h"

#include <vector>

class CharacterDetailsPanelData;
class SceneObject;
class TemplateInfoText;
struct Color;

// The rows about the player's character, one for each section that has something to say now.
class CharacterSections {
public:
    // The record that they stand in. None, and logged, for a story without one: then there are no rows.
    // Links are made where the codex can open.
    static Ref<CharacterDetailsPanelData> Fill(const TemplateInfoText& row, const Color& valueColor,
                                               SceneObject& container,
                                               std::vector<Ref<TemplateInfoText>>& rows, bool hasLinks);
};
