#pragma once

#include "narrative/records/NarrativeRecord.h"
#include "narrative/records/PanelTypes.h"
#include "narrative/records/RecordField.h"

#include <string>
#include <vector>

// What the story selection tells of a story pack.
struct StoryPackProperties : PropertyBlock {
    static const FieldTable table;

    struct StoryPackField {
        std::string title;
        std::string value;
    };

    std::string storyPackTitle;
    std::string countryName;
    std::string flagImage;
    std::string unlockedStoryPackImage;
    std::string lockedStoryPackImage;
    std::string leaderName;
    std::string leaderTitle;
    std::string leaderDescription;
    std::string quoteText;
    std::string quoteAuthor;
    std::vector<StoryPackField> fields;
};

// How the game plays a story pack: its scene, its conversations, and the variables that keep its progress.
struct StoryPackConfigurationProperties : PropertyBlock {
    static const FieldTable table;

    int storyPackIndex = 0; // from 0 on
    std::string currentTurnVariable;
    std::string currentStepVariable;
    std::string playerActor;       // speaks for the player
    std::string playerItalicActor; // speaks the player's thoughts
    std::string isPrologueCompletedVariable;
    std::string isStoryPackCompletedVariable;
    std::string prologueConversation;
    std::string epilogueConversation;
    std::string prologueSkip; // a paged decision panel
    std::string prologueSkipVariable;
    std::string customizationBaseImage;
    std::string customizationAccessoriesVariable;
    std::string customizationAttireVariable;
    std::string customizationBackgroundVariable;
    std::string customizationFacialHairVariable;
    std::string customizationHairVariable;
    std::string engineSceneName;
};

// How the story selection offers a story pack.
struct StoryPackStoreProperties : PropertyBlock {
    static const FieldTable table;

    bool isHidden = false;
    bool isComingSoon = false;
    bool isNewRelease = false;
};

// A story that can be played: a country, its leader and everything that happens to them.
//
// Whether it was finished stands in variables of the script, which saves carry, so those answers are always
// current.
class StoryPackData : public NarrativeRecord {
public:
    static const RecordKind kind;

    bool IsFinished() const;
    void SetIsFinished(bool isFinished);
    bool IsPrologueFinished() const;
    void SetIsPrologueFinished(bool isFinished);
    bool IsPrologueSkipped() const;
    void SetIsPrologueSkipped(bool isSkipped);

    bool IsPlayable() const { return !IsHidden() && !IsComingSoon() && !IsFinished(); }
    StorySelectionState SelectionState() const;
    bool IsHidden() const { return storyPackStoreProperties.isHidden; }
    bool IsComingSoon() const { return storyPackStoreProperties.isComingSoon; }
    bool IsNewRelease() const { return storyPackStoreProperties.isNewRelease; }

    bool IsKastmoor() const { return nameInDatabase == "StoryPack_Main"; }
    bool IsVexla() const { return nameInDatabase == "StoryPack_Vexla"; }
    // In the build's list of scenes, which the main menu begins.
    int SceneBuildIndex() const { return storyPackConfigurationProperties.storyPackIndex + 1; }

    StoryPackProperties storyPackProperties;
    StoryPackConfigurationProperties storyPackConfigurationProperties;
    StoryPackStoreProperties storyPackStoreProperties;
};
