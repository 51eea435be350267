#include "narrative/records/people/CharacterDetailsPanelData.h"

const FieldTable CharacterDetailsPanelProperties::table = {
    Text<&CharacterDetailsPanelProperties::title>("Title"),
    Text<&CharacterDetailsPanelProperties::subtitle>("Subtitle"),
    Picture<&CharacterDetailsPanelProperties::imagePath>("ImageName", "Character Details Panel"),
    TextList<&CharacterDetailsPanelProperties::sections>("Section", 12,
                                                         Means::Record("CharacterDetailsSection")),
};

const RecordKind CharacterDetailsPanelData::kind = {
    "IsCharacterDetailsPanel",
    New<CharacterDetailsPanelData>,
    {Block<&CharacterDetailsPanelData::characterDetailsPanelProperties>(),
     Block<&CharacterDetailsPanelData::appBundleProperties>()}};
