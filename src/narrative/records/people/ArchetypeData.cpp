#include "narrative/records/people/ArchetypeData.h"

const FieldTable ArchetypeProperties::table = {
    Text<&ArchetypeProperties::title>("Title"),
    Text<&ArchetypeProperties::subtitle>("Subtitle"),
    Text<&ArchetypeProperties::description>("Description"),
    Text<&ArchetypeProperties::variables>("ArchetypeVariables", Means::Instruction),
    WholeNumber<&ArchetypeProperties::panelIndex>("PanelIndex"),
};

const RecordKind ArchetypeData::kind = {
    "IsArchetype",
    New<ArchetypeData>,
    {Block<&ArchetypeData::appBundleProperties>(), Block<&ArchetypeData::archetypeProperties>()}};
