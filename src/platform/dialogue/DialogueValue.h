#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct DialogueTableEntry;
using DialogueTable = std::vector<DialogueTableEntry>;

// The live value of a script variable or of an actor's field, with the one set
// of rules by which both are read: a missing value is an empty text, false and 0.
class DialogueValue {
public:
    DialogueValue() = default;
    DialogueValue(bool value) : value(value) {}
    DialogueValue(int value) : value(static_cast<double>(value)) {}
    DialogueValue(double value) : value(value) {}
    DialogueValue(std::string value) : value(std::move(value)) {}
    DialogueValue(std::string_view value) : value(std::string(value)) {}
    DialogueValue(const char* value) : value(std::string(value)) {}
    DialogueValue(DialogueTable value);

    bool IsMissing() const { return std::holds_alternative<std::monostate>(value); }
    bool IsBool() const { return std::holds_alternative<bool>(value); }
    bool IsNumber() const { return std::holds_alternative<double>(value); }
    bool IsText() const { return std::holds_alternative<std::string>(value); }
    bool IsTable() const { return std::holds_alternative<Table>(value); }

    // Whole numbers in plain digits, others with a point and at most 14 digits,
    // a boolean as "True" or "False", a table as an empty text.
    std::string AsText() const;
    // The boolean true, or the text "true" in any case. The number 1 is false.
    bool AsBool() const;
    // The text form read as a 32-bit integer, else 0: "2.5" gives 0.
    int AsInt() const;
    // The number, or the one that the text spells with a point, else 0.
    double AsNumber() const;
    // The text itself, empty for anything else.
    std::string_view TextView() const;
    // Empty for anything but a table.
    const DialogueTable& AsTable() const;

    bool operator==(const DialogueValue& other) const;

private:
    using Table = std::shared_ptr<const DialogueTable>;

    std::variant<std::monostate, bool, double, std::string, Table> value;
};

struct DialogueTableEntry {
    DialogueValue key;
    DialogueValue value;

    bool operator==(const DialogueTableEntry&) const = default;
};
