#pragma once

#include "narrative/records/AppBundleProperties.h"
#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// What the panel tells of the character, what can be changed, and what follows.
struct CharacterCustomizationPanelProperties : PropertyBlock {
    static const FieldTable table;

    std::string panelTitle;
    std::string panelSubtitle;
    std::string characterName;
    std::string characterTitle;
    std::string characterInfoTitle_1;
    std::string characterInfoSubtitle_1;
    std::string characterInfoTitle_2;
    std::string characterInfoSubtitle_2;
    std::string characterInfoMiscImage;
    std::string conversationOnFinish;
    std::string pagedDecisionPanelOnFinish;
    bool isDone = false;
    std::vector<std::string> characterCustomizationTypes;
};

// The panel on which the player makes their character at the start of a story.
class CharacterCustomizationPanelData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsDone() const { return characterCustomizationPanelProperties.isDone; }
    void SetIsDone(bool isDone) { Store(characterCustomizationPanelProperties.isDone, isDone); }

    CharacterCustomizationPanelProperties characterCustomizationPanelProperties;
    AppBundleProperties appBundleProperties;
};
