/*
 * Checks record tables against a story file in which values follow from the fields themselves: a
 * text holds its property's name, a number its place in the block. The fixture loads that file
 * first, then one test creates a record of each registered kind and reads the actor into it. Print
 * fetches what arrived through the table's own locate, count and item, while Expected works out
 * the same text from the table alone. A field that is bound to the wrong property, or moved within
 * its block, makes the two differ.
 */
#include "narrative/ArticyDataManager.h"
#include "narrative/StoryFixture.h"
#include "narrative/records/NarrativeRecord.h"
#include "platform/graphics/Color.h"

#include <glm/vec2.hpp>

#include <cmath>
#include <cstring>
#include <set>
#include <sstream>

template <typename Value>
static const Value& As(const void* member) {
    return *static_cast<const Value*>(member);
}

static std::string Print(const RecordField& field, void* owner) {
    const void* member = field.locate(owner);
    std::ostringstream text;
    switch (field.form) {
    case FieldForm::Text:
    case FieldForm::RawText:
    case FieldForm::Picture:
        return As<std::string>(member);
    case FieldForm::Bool:
        return As<bool>(member) ? "true" : "false";
    case FieldForm::WholeNumber:
    case FieldForm::VariableValue:
        return std::to_string(As<int>(member));
    case FieldForm::Enumeration: {
        int number = 0;
        // Copying the bytes reads an enumeration of whatever type as a number, so the enumeration
        // has to be as large as an int.
        std::memcpy(&number, member, sizeof number);
        return std::to_string(number);
    }
    case FieldForm::Decimal:
    case FieldForm::OptionalDecimal:
        text << As<double>(member);
        break;
    case FieldForm::Vector:
        text << As<glm::vec2>(member).x << ' ' << As<glm::vec2>(member).y;
        break;
    case FieldForm::Colour:
        text << std::round(As<Color>(member).r * 255);
        break;
    case FieldForm::TextList:
    case FieldForm::SeparatedTexts:
        for (const std::string& entry : As<std::vector<std::string>>(member))
            text << entry << '|';
        break;
    case FieldForm::Slots:
    case FieldForm::Pairs:
        for (std::size_t i = 0; i < field.count(member); ++i)
            for (const RecordField& column : field.columns)
                text << Print(column, field.item(field.locate(owner), i)) << '|';
        break;
    }
    return text.str();
}

// A text holds the name of its property, a number its place in the table. In numbered fields each has the
// number of the field.
static std::string Expected(const RecordField& field, int place, const std::string& number = "") {
    // For a text the member's name is the value too, so renaming a property or moving a field
    // calls for the same change in AllKinds.xml.
    const std::string name(field.member);
    switch (field.form) {
    case FieldForm::Text:
    case FieldForm::RawText:
        return name + number;
    case FieldForm::Picture:
        return field.folder + "/" + name + number;
    case FieldForm::Bool:
        return "true";
    case FieldForm::WholeNumber:
    case FieldForm::VariableValue:
    case FieldForm::Colour:
        return std::to_string(place);
    case FieldForm::Enumeration: // a number that stands for nothing leaves the default
        return std::to_string(HasName(*field.valueNames, place) ? place : 0);
    case FieldForm::Decimal:
    case FieldForm::OptionalDecimal:
        // A plain decimal in fourth place is "4.5"; a column of a numbered field has no half, so
        // its second item is "2".
        return std::to_string(place) + (number.empty() ? ".5" : "");
    case FieldForm::Vector:
        return std::to_string(place) + ".5 " + std::to_string(place) + ".5";
    case FieldForm::TextList:
        // Just the first and the last title are filled in: with three titles, a member X gives "X
        // 1|X 3|".
        return name + " 1|" + name + " " + std::to_string(field.titles.size()) + "|";
    case FieldForm::SeparatedTexts:
        return name + "1|" + name + "2|";
    case FieldForm::Slots:
    case FieldForm::Pairs:
        break;
    }
    std::string items;
    // Columns take the item's number as their place, so a text column X gives "X 1|" and then "X
    // 2|".
    for (int i = 1; i <= 2; ++i)
        for (const RecordField& column : field.columns)
            items += Expected(column, i, " " + std::to_string(i)) + "|";
    return items;
}

class RecordTablesTest : public StoryFixture {
protected:
    RecordTablesTest() { LoadFile(VELMARCH_SOURCE_DIR "/tests/narrative/records/AllKinds.xml"); }
};

TEST_F(RecordTablesTest, EveryFieldReachesItsProperty) {
    std::set<std::string_view> markers;
    for (const RecordKind* kind : ArticyDataManager::RecordKinds()) {
        markers.insert(kind->marker);
        SCOPED_TRACE(kind->marker);
        const Ref<NarrativeRecord> record = kind->create();
        // The actor to read is named like the marker without its first two characters.
        record->Read(*kind, std::string(kind->marker.substr(2)));
        for (const RecordBlock& block : kind->blocks) {
            // Places start again at 1 in each block, so a field added to one block leaves the
            // numbers of the others alone.
            int place = 0;
            for (const RecordField& field : *block.fields)
                EXPECT_EQ(Print(field, block.locate(*record)), Expected(field, ++place))
                    << block.className << "::" << field.member;
        }
    }
    // The set drops duplicates, so this fails when two kinds share a marker.
    EXPECT_EQ(markers.size(), ArticyDataManager::RecordKinds().size());
}
