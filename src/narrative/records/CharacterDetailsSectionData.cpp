/*
 * Describes how a section of character details is read: a title, a flag and a list of values with
 * their conditions. The check on the two columns is handed to the list, to even them out.
 */
#include "narrative/records/CharacterDetailsSectionData.h"

#include "core/util/Log.h"

// A single value needs no condition; several need one each.
static void OneValueOrAllWithConditions(PairColumns& columns, const std::string& actor) {
    // The positions follow the order of the columns in the table below: condition first, then
    // value.
    std::vector<std::string>& conditions = columns[0];
    const std::vector<std::string>& values = columns[1];
    if (conditions.size() == values.size())
        return;
    if (conditions.empty()) {
        // A lone value gets an empty condition as its partner, so that both columns have one
        // entry.
        conditions.emplace_back();
        return;
    }
    Log::Error(actor +
               " has more than one possible value but not the same number of conditions, this is wrong");
    // With 2 conditions for 3 values nobody can tell which belongs to which, so none is kept.
    conditions.clear();
}

const FieldTable CharacterDetailsSectionProperties::table = {
    Text<&CharacterDetailsSectionProperties::title>("Title"),
    Bool<&CharacterDetailsSectionProperties::isAdditive>("IsAdditive"),
    Pairs<&CharacterDetailsSectionProperties::sectionValues>(
        18,
        {Text<&CharacterDetailsSectionValue::condition>("Condition", Means::Condition),
         Text<&CharacterDetailsSectionValue::value>("Value")},
        OneValueOrAllWithConditions),
};

const RecordKind CharacterDetailsSectionData::kind = {
    "IsCharacterDetailsSection",
    New<CharacterDetailsSectionData>,
    {Block<&CharacterDetailsSectionData::characterDetailsSectionProperties>(),
     Block<&CharacterDetailsSectionData::appBundleProperties>()}};
