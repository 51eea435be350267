#include "narrative/records/FieldReader.h"

#include "platform/dialogue/DialogueState.h"
#include "platform/graphics/HtmlColor.h"
#include "platform/scene/Texts.h"
#include "util/Log.h"

#include <glm/vec2.hpp>

#include <algorithm>
#include <cstring>
#include <optional>
#include <stdexcept>

static std::string TrimmedText(const DialogueValue& value) {
    return value.IsText() ? std::string(Trimmed(value.TextView())) : value.AsText();
}

// "BaseGame; Vexla" without any of its blanks, cut at the semicolons.
static std::vector<std::string> SplitNames(std::string text) {
    std::erase_if(text, IsBlank);
    std::vector<std::string> names;
    for (const std::string_view name : Split(text, ';'))
        if (!name.empty())
            names.emplace_back(name);
    return names;
}

// "#7A1F24", "#7A1F24FF", or the same in short, "#F00". The alpha counts for nothing.
static Color ReadColour(const std::string& text) {
    const auto colour = text.starts_with('#') ? ReadHtmlColor(text) : std::nullopt;
    return colour ? colour->WithAlpha(1) : Color(0, 0, 0);
}

void FieldReader::Read(const FieldTable& table, void* block) const {
    for (const RecordField& field : table)
        Read(field, block);
}

void FieldReader::Read(const RecordField& field, void* owner) const {
    void* member = field.locate(owner);
    switch (field.form) {
    case FieldForm::TextList:
        return ReadTextList(field, *static_cast<std::vector<std::string>*>(member));
    case FieldForm::Slots:
        return ReadSlots(field, member);
    case FieldForm::Pairs:
        return ReadPairs(field, member, 0);
    case FieldForm::Vector: {
        auto& vector = *static_cast<glm::vec2*>(member);
        for (int axis = 0; axis < 2; ++axis)
            vector[axis] = static_cast<float>(
                ReadOptionalDecimal(field.titles[axis], DialogueState::ReadField(actor, field.titles[axis])));
        return;
    }
    default:
        return Assign(field, field.titles.front(), DialogueState::ReadField(actor, field.titles.front()),
                      member);
    }
}

void FieldReader::ReadTextList(const RecordField& field, std::vector<std::string>& texts) const {
    for (const std::string& title : field.titles) {
        std::string text = TrimmedText(DialogueState::ReadField(actor, title));
        if (!text.empty())
            texts.push_back(std::move(text));
    }
}

void FieldReader::ReadSlots(const RecordField& field, void* list) const {
    for (std::size_t slot = 0; slot < field.columns.front().titles.size(); ++slot) {
        if (std::ranges::any_of(field.columns, [&](const RecordField& column) {
                return column.isRequired &&
                       DialogueState::ReadField(actor, column.titles[slot]).AsText().empty();
            }))
            continue;
        void* item = field.append(list);
        for (const RecordField& column : field.columns)
            Assign(column, column.titles[slot], DialogueState::ReadField(actor, column.titles[slot]),
                   column.locate(item));
    }
}

void FieldReader::ReadPairs(const RecordField& field, void* list, std::size_t itemNumber) const {
    PairColumns columns;
    for (const RecordField& column : field.columns)
        columns.push_back(ReadColumn(column, itemNumber));
    if (field.arrange)
        field.arrange(columns, actor);

    for (std::size_t pair = 0; pair < columns.front().size(); ++pair) {
        void* item = field.append(list);
        for (std::size_t i = 0; i < columns.size(); ++i) {
            const RecordField& column = field.columns[i];
            if (column.form == FieldForm::Pairs)
                ReadPairs(column, column.locate(item), pair + 1);
            else if (pair < columns[i].size())
                Assign(column, column.titles[pair], columns[i][pair], column.locate(item));
            else
                Fail(column.titles[pair], "something for \"" + columns.front()[pair] + "\"", "");
        }
    }
}

std::vector<std::string> FieldReader::ReadColumn(const RecordField& column, std::size_t itemNumber) const {
    const bool countsBlanks = column.keepsBlanks || column.form == FieldForm::WholeNumber;
    std::vector<std::string> texts;
    for (std::string title : column.titles) {
        ReplaceAll(title, "{0}", std::to_string(itemNumber));
        std::string text = TrimmedText(DialogueState::ReadField(actor, title));
        if (countsBlanks || !text.empty())
            texts.push_back(std::move(text));
    }
    return texts;
}

void FieldReader::Assign(const RecordField& field, std::string_view title, const DialogueValue& value,
                         void* member) const {
    switch (field.form) {
    case FieldForm::Text:
        *static_cast<std::string*>(member) = TrimmedText(value);
        return;
    case FieldForm::RawText:
        *static_cast<std::string*>(member) = value.AsText();
        return;
    case FieldForm::Bool:
        *static_cast<bool*>(member) = value.AsBool();
        return;
    case FieldForm::WholeNumber:
        *static_cast<int*>(member) = value.AsInt();
        return;
    case FieldForm::Decimal:
        *static_cast<double*>(member) = ReadDecimal(title, value.AsText());
        return;
    case FieldForm::OptionalDecimal:
        *static_cast<double*>(member) = ReadOptionalDecimal(title, value);
        return;
    case FieldForm::Colour:
        *static_cast<Color*>(member) = ReadColour(value.AsText());
        return;
    case FieldForm::Enumeration: {
        const int number = value.AsInt();
        if (HasName(*field.valueNames, number))
            std::memcpy(member, &number, sizeof number); // any enumeration: all are as wide as an int
        else
            Log::Error("The field " + std::string(title) + " of " + actor + " holds " +
                       std::to_string(number) + ", which stands for nothing.");
        return;
    }
    case FieldForm::Picture: {
        const std::string name = field.isTrimmed ? TrimmedText(value) : value.AsText();
        *static_cast<std::string*>(member) = name.empty() ? "" : field.folder + "/" + name;
        return;
    }
    case FieldForm::VariableValue:
        *static_cast<int*>(member) = DialogueState::ReadVariable(value.AsText()).AsInt();
        return;
    case FieldForm::SeparatedTexts:
        *static_cast<std::vector<std::string>*>(member) = SplitNames(value.AsText());
        return;
    case FieldForm::Vector:
    case FieldForm::TextList:
    case FieldForm::Slots:
    case FieldForm::Pairs:
        break; // made of several fields
    }
    throw std::logic_error("The field " + std::string(title) + " can't be read as a single value.");
}

double FieldReader::ReadDecimal(std::string_view title, const std::string& text) const {
    const std::optional<double> value = ParseDecimal(text);
    if (!value)
        Fail(title, "a number", text);
    return *value;
}

double FieldReader::ReadOptionalDecimal(std::string_view title, const DialogueValue& value) const {
    const std::string text = TrimmedText(value);
    if (!text.empty())
        return ReadDecimal(title, text);
    Log::Error("Float field is empty for item name: " + actor + " and field name: " + std::string(title));
    return 0;
}

void FieldReader::Fail(std::string_view title, std::string_view expected, std::string_view found) const {
    throw UnreadableField("The field " + std::string(title) + " of " + actor + " should hold " +
                              std::string(expected) + ", but holds \"" + std::string(found) + "\".",
                          title);
}
