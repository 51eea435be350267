#pragma once

#include "narrative/records/RecordField.h"

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

class DialogueValue;

// A field that holds something else than it should.
class UnreadableField : public std::runtime_error {
public:
    UnreadableField(const std::string& text, std::string_view title)
        : std::runtime_error(text), title(title) {}

    const std::string title;
};

// Fills a record's blocks with what the fields of its actor hold now, row by row of their tables.
//
// A value that can't be read ends it with UnreadableField, which names actor, field and value.
class FieldReader {
public:
    explicit FieldReader(const std::string& actor) : actor(actor) {}

    void Read(const FieldTable& table, void* block) const;

private:
    void Read(const RecordField& field, void* owner) const;
    void ReadTextList(const RecordField& field, std::vector<std::string>& texts) const;
    void ReadSlots(const RecordField& field, void* list) const;
    // In a list of a list's item, "{0}" in a field's title stands for that item's number.
    void ReadPairs(const RecordField& field, void* list, std::size_t itemNumber) const;
    std::vector<std::string> ReadColumn(const RecordField& column, std::size_t itemNumber) const;

    void Assign(const RecordField& field, std::string_view title, const DialogueValue& value,
                void* member) const;
    double ReadDecimal(std::string_view title, const std::string& text) const;
    double ReadOptionalDecimal(std::string_view title, const DialogueValue& value) const;
    [[noreturn]] void Fail(std::string_view title, std::string_view expected, std::string_view found) const;

    const std::string& actor;
};
