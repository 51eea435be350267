#include "narrative/records/flow/StoryPackData.h"

#include "platform/dialogue/DialogueState.h"

const FieldTable StoryPackProperties::table = {
    Text<&StoryPackProperties::storyPackTitle>("StoryPackTitle"),
    Text<&StoryPackProperties::countryName>("CountryName"),
    Picture<&StoryPackProperties::flagImage>("FlagImageName", "Codex Entries"),
    Picture<&StoryPackProperties::unlockedStoryPackImage>("UnlockedStoryPackImageName", "Story Packs"),
    Picture<&StoryPackProperties::lockedStoryPackImage>("LockedStoryPackImageName", "Story Packs"),
    Text<&StoryPackProperties::leaderName>("LeaderName"),
    Text<&StoryPackProperties::leaderTitle>("LeaderTitle"),
    Text<&StoryPackProperties::leaderDescription>("LeaderDescription"),
    Text<&StoryPackProperties::quoteText>("QuoteText"),
    Text<&StoryPackProperties::quoteAuthor>("QuoteAuthor"),
    Pairs<&StoryPackProperties::fields>(
        5, {Text<&StoryPackField::title>("InfoFieldTitle"), Text<&StoryPackField::value>("InfoFieldValue")}),
};

const FieldTable StoryPackConfigurationProperties::table = {
    WholeNumber<&StoryPackConfigurationProperties::storyPackIndex>("StoryPackIndex"),
    Text<&StoryPackConfigurationProperties::currentTurnVariable>("CurrentTurnVariable", Means::Variable),
    Text<&StoryPackConfigurationProperties::currentStepVariable>("CurrentStepVariable", Means::Variable),
    Text<&StoryPackConfigurationProperties::playerActor>("PlayerActor", Means::Record("Character")),
    Text<&StoryPackConfigurationProperties::playerItalicActor>("PlayerItalicActor",
                                                               Means::Record("Character")),
    Text<&StoryPackConfigurationProperties::isPrologueCompletedVariable>("IsPrologueCompletedVariable",
                                                                         Means::Variable),
    Text<&StoryPackConfigurationProperties::isStoryPackCompletedVariable>("IsStoryPackCompletedVariable",
                                                                          Means::Variable),
    Text<&StoryPackConfigurationProperties::prologueConversation>("PrologueConversation",
                                                                  Means::Conversation),
    Text<&StoryPackConfigurationProperties::epilogueConversation>("EpilogueConversation",
                                                                  Means::Conversation),
    Text<&StoryPackConfigurationProperties::prologueSkip>("PrologueSkip",
                                                          Means::Record("PagedDecisionPanel")),
    Text<&StoryPackConfigurationProperties::prologueSkipVariable>("PrologueSkipVariable", Means::Variable),
    Picture<&StoryPackConfigurationProperties::customizationBaseImage>("CustomizationBaseImageName",
                                                                       "Character Customization"),
    Text<&StoryPackConfigurationProperties::customizationAccessoriesVariable>(
        "CustomizationAccessoriesVariable", Means::Variable),
    Text<&StoryPackConfigurationProperties::customizationAttireVariable>("CustomizationAttireVariable",
                                                                         Means::Variable),
    Text<&StoryPackConfigurationProperties::customizationBackgroundVariable>(
        "CustomizationBackgroundVariable", Means::Variable),
    Text<&StoryPackConfigurationProperties::customizationFacialHairVariable>(
        "CustomizationFacialHairVariable", Means::Variable),
    Text<&StoryPackConfigurationProperties::customizationHairVariable>("CustomizationHairVariable",
                                                                       Means::Variable),
    Text<&StoryPackConfigurationProperties::engineSceneName>("EngineSceneName"),
};

const FieldTable StoryPackStoreProperties::table = {
    Bool<&StoryPackStoreProperties::isHidden>("IsHidden"),
    Bool<&StoryPackStoreProperties::isComingSoon>("IsComingSoon"),
    Bool<&StoryPackStoreProperties::isNewRelease>("IsNewRelease"),
};

const RecordKind StoryPackData::kind = {"IsStoryPack",
                                        New<StoryPackData>,
                                        {Block<&StoryPackData::storyPackProperties>(),
                                         Block<&StoryPackData::storyPackConfigurationProperties>(),
                                         Block<&StoryPackData::storyPackStoreProperties>()}};

bool StoryPackData::IsFinished() const {
    return DialogueState::ReadVariable(storyPackConfigurationProperties.isStoryPackCompletedVariable)
        .AsBool();
}

void StoryPackData::SetIsFinished(bool isFinished) {
    DialogueState::WriteVariable(storyPackConfigurationProperties.isStoryPackCompletedVariable, isFinished);
}

bool StoryPackData::IsPrologueFinished() const {
    return DialogueState::ReadVariable(storyPackConfigurationProperties.isPrologueCompletedVariable).AsBool();
}

void StoryPackData::SetIsPrologueFinished(bool isFinished) {
    DialogueState::WriteVariable(storyPackConfigurationProperties.isPrologueCompletedVariable, isFinished);
}

bool StoryPackData::IsPrologueSkipped() const {
    return DialogueState::ReadVariable(storyPackConfigurationProperties.prologueSkipVariable).AsBool();
}

void StoryPackData::SetIsPrologueSkipped(bool isSkipped) {
    DialogueState::WriteVariable(storyPackConfigurationProperties.prologueSkipVariable, isSkipped);
}

StorySelectionState StoryPackData::SelectionState() const {
    return IsFinished() ? StorySelectionState::Finished : StorySelectionState::StartStory;
}
