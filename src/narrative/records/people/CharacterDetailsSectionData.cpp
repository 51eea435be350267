#include "narrative/records/people/CharacterDetailsSectionData.h"

#include "narrative/scripting/ArticyLuaHelper.h"

#include <algorithm>

#include "util/Log.h"

// A single value needs no condition; several need one each.
static void OneValueOrAllWithConditions(PairColumns& columns, const std::string& actor) {
    std::vector<std::string>& conditions = columns[0];
    const std::vector<std::string>& values = columns[1];
    if (conditions.size() == values.size())
        return;
    if (conditions.empty()) {
        conditions.emplace_back();
        return;
    }
    Log::Error(actor +
               " has more than one possible value but not the same number of conditions, this is wrong");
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

using SectionValue = CharacterDetailsSectionProperties::CharacterDetailsSectionValue;

static bool Holds(const SectionValue& value) {
    return ArticyLuaHelper::IsTrue(value.condition);
}

bool CharacterDetailsSectionData::HasValue() const {
    return std::ranges::any_of(characterDetailsSectionProperties.sectionValues, Holds);
}

std::string CharacterDetailsSectionData::Value() const {
    std::string text;
    for (const SectionValue& value : characterDetailsSectionProperties.sectionValues) {
        if (!Holds(value))
            continue;
        if (!characterDetailsSectionProperties.isAdditive)
            return value.value;
        text = text.empty() ? value.value : value.value + ", " + text;
    }
    return text;
}
