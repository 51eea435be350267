#include "narrative/records/people/CharacterCustomizationPanelData.h"

const FieldTable CharacterCustomizationPanelProperties::table = {
    Text<&CharacterCustomizationPanelProperties::panelTitle>("PanelTitle"),
    Text<&CharacterCustomizationPanelProperties::panelSubtitle>("PanelSubtitle"),
    Text<&CharacterCustomizationPanelProperties::characterName>("CharacterName"),
    Text<&CharacterCustomizationPanelProperties::characterTitle>("CharacterTitle"),
    Text<&CharacterCustomizationPanelProperties::characterInfoTitle_1>("CharacterInfoTitle_1"),
    Text<&CharacterCustomizationPanelProperties::characterInfoSubtitle_1>("CharacterInfoSubtitle_1"),
    Text<&CharacterCustomizationPanelProperties::characterInfoTitle_2>("CharacterInfoTitle_2"),
    Text<&CharacterCustomizationPanelProperties::characterInfoSubtitle_2>("CharacterInfoSubtitle_2"),
    Picture<&CharacterCustomizationPanelProperties::characterInfoMiscImage>("CharacterInfoMiscImage",
                                                                            "Character Customization"),
    Text<&CharacterCustomizationPanelProperties::conversationOnFinish>("ConversationOnFinish",
                                                                       Means::Record("Conversation")),
    Text<&CharacterCustomizationPanelProperties::pagedDecisionPanelOnFinish>(
        "PagedDecisionPanelOnFinish", Means::Record("PagedDecisionPanel")),
    Bool<&CharacterCustomizationPanelProperties::isDone>("IsDone"),
    TextList<&CharacterCustomizationPanelProperties::characterCustomizationTypes>(
        "Type", 5, Means::Record("CharacterCustomizationType")),
};

const RecordKind CharacterCustomizationPanelData::kind = {
    "IsCharacterCustomizationPanel",
    New<CharacterCustomizationPanelData>,
    {Block<&CharacterCustomizationPanelData::characterCustomizationPanelProperties>(),
     Block<&CharacterCustomizationPanelData::appBundleProperties>()}};
