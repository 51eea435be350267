/*
 * Converts records to JSON and back without knowing their classes. RecordKind lists the blocks of
 * a record, each block has a table of fields, and each field says by its form what type lies at
 * the address that it locates. WriteTable and ReadTable walk the table, WriteValue and ReadValue
 * handle one member, and nested lists lead back to the tables. Both directions share MemberName,
 * which keeps the names in step.
 */
#include "narrative/export/RecordJson.h"

#include "narrative/records/NarrativeRecord.h"
#include "platform/graphics/Color.h"
#include "platform/scene/Texts.h"

#include <glm/vec2.hpp>

#include <cctype>
#include <cstring>

namespace {

// Nothing checks the type here: the form of a field must match the real type of its member, or
// memory is misread.
template <typename Value>
Value& As(void* member) {
    return *static_cast<Value*>(member);
}

// "isEnabled" is written "IsEnabled"; an enumeration says that it is written by its name.
std::string MemberName(const RecordField& field) {
    std::string name(field.member);
    // The cast to unsigned char is needed because std::toupper is undefined for negative values.
    name[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(name[0])));
    return field.form == FieldForm::Enumeration ? name + "String" : name;
}

// Turns a name back into its index. With the names "None", "" and "High", "High" gives 2; a text
// that is no name but a number, such as "5", gives 5, and anything else gives 0. Empty names are
// gaps and never match.
int ValueNamed(const EnumNameList& names, const std::string& name) {
    for (std::size_t index = 0; index < names.size(); ++index)
        if (!names[index].empty() && names[index] == name)
            return static_cast<int>(index);
    return ParseNumber<int>(name).value_or(0);
}

// Declared ahead because values with columns contain tables, and tables contain values.
Json WriteTable(const FieldTable& table, void* owner);
void ReadTable(const FieldTable& table, const Json& object, void* owner);

Json WriteValue(const RecordField& field, void* member) {
    switch (field.form) {
    case FieldForm::Text:
    case FieldForm::RawText:
    case FieldForm::Picture:
        return As<std::string>(member);
    case FieldForm::Bool:
        return As<bool>(member);
    case FieldForm::WholeNumber:
    case FieldForm::VariableValue:
        return As<int>(member);
    case FieldForm::Decimal:
    case FieldForm::OptionalDecimal:
        return As<double>(member);
    case FieldForm::Vector: {
        const auto& vector = As<glm::vec2>(member);
        return {{"x", vector.x}, {"y", vector.y}};
    }
    case FieldForm::Colour: {
        const auto& colour = As<Color>(member);
        return {{"r", colour.r}, {"g", colour.g}, {"b", colour.b}, {"a", colour.a}};
    }
    case FieldForm::Enumeration: {
        int number = 0;
        // The real enumeration type is unknown here, so its bytes are copied. This requires
        // enumerations that are as large as an int.
        std::memcpy(&number, member, sizeof number);
        return EnumName(*field.valueNames, number);
    }
    case FieldForm::TextList:
    case FieldForm::SeparatedTexts:
        return As<std::vector<std::string>>(member);
    case FieldForm::Slots:
    case FieldForm::Pairs: {
        Json items = Json::array();
        // The list is known only through the functions of its field: one tells the length, the
        // other gives the address of an item, which then serves as owner for the columns.
        for (std::size_t index = 0; index < field.count(member); ++index)
            items.push_back(WriteTable(field.columns, field.item(member, index)));
        return items;
    }
    }
    // For a form outside the enumeration; ReadTable skips such a null.
    return nullptr;
}

void ReadValue(const RecordField& field, const Json& value, void* member) {
    switch (field.form) {
    case FieldForm::Text:
    case FieldForm::RawText:
    case FieldForm::Picture:
        // A value of another type makes get throw a JSON exception, which JSONDataManager turns
        // into an error with the file name.
        As<std::string>(member) = value.get<std::string>();
        return;
    case FieldForm::Bool:
        As<bool>(member) = value.get<bool>();
        return;
    case FieldForm::WholeNumber:
    case FieldForm::VariableValue:
        As<int>(member) = value.get<int>();
        return;
    case FieldForm::Decimal:
    case FieldForm::OptionalDecimal:
        As<double>(member) = value.get<double>();
        return;
    case FieldForm::Vector:
        As<glm::vec2>(member) = {value.value("x", 0.0f), value.value("y", 0.0f)};
        return;
    case FieldForm::Colour:
        // A missing alpha means opaque, while missing colour parts count as 0: an object with only
        // r = 1 is full red.
        As<Color>(member) = Color(value.value("r", 0.0f), value.value("g", 0.0f), value.value("b", 0.0f),
                                  value.value("a", 1.0f));
        return;
    case FieldForm::Enumeration: {
        const int number = ValueNamed(*field.valueNames, value.get<std::string>());
        std::memcpy(member, &number, sizeof number);
        return;
    }
    case FieldForm::TextList:
    case FieldForm::SeparatedTexts:
        As<std::vector<std::string>>(member) = value.get<std::vector<std::string>>();
        return;
    case FieldForm::Slots:
    case FieldForm::Pairs:
        // Appends to what the member already holds, unlike the text lists above, which are
        // replaced. Reading twice into one record would therefore double these items.
        for (const Json& item : value)
            ReadTable(field.columns, item, field.append(member));
        return;
    }
}

Json WriteTable(const FieldTable& table, void* owner) {
    Json object = Json::object();
    // The JSON type keeps the order of insertion, so members appear in the order of the table.
    for (const RecordField& field : table)
        object[MemberName(field)] = WriteValue(field, field.locate(owner));
    return object;
}

void ReadTable(const FieldTable& table, const Json& object, void* owner) {
    // An absent or null member leaves the field as it was, so older or shorter files can still be
    // read.
    for (const RecordField& field : table)
        if (const auto value = object.find(MemberName(field)); value != object.end() && !value->is_null())
            ReadValue(field, *value, field.locate(owner));
}

} // namespace

Json RecordJson::Write(const RecordKind& kind, NarrativeRecord& record) {
    Json object = {{"Id", record.id},
                   {"NameInDatabase", record.nameInDatabase},
                   {"Path", record.path},
                   {"IsWIP", record.isWIP},
                   {"Notes", record.notes}};
    // Each block becomes an object of its own under its class name, so fields of the same name in
    // two blocks don't collide.
    for (const RecordBlock& block : kind.blocks)
        object[std::string(block.className)] = WriteTable(*block.fields, block.locate(record));
    return object;
}

void RecordJson::Read(const RecordKind& kind, const Json& object, NarrativeRecord& record) {
    // These five are set in any case, to empty text or false where the member is absent.
    record.id = object.value("Id", "");
    record.nameInDatabase = object.value("NameInDatabase", "");
    record.path = object.value("Path", "");
    record.isWIP = object.value("IsWIP", false);
    record.notes = object.value("Notes", "");
    // A block that is absent leaves its part of the record as it was created.
    for (const RecordBlock& block : kind.blocks)
        if (const auto values = object.find(std::string(block.className)); values != object.end())
            ReadTable(*block.fields, *values, block.locate(record));
}
