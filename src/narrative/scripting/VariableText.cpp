#include "narrative/scripting/VariableText.h"

#include "narrative/scripting/LiteralReader.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <cmath>

static std::string Quote(std::string_view text) {
    std::string quoted = "\"";
    for (std::size_t at = 0; at < text.size(); ++at) {
        const char character = text[at];
        if (character == '\\')
            quoted += text.substr(at + 1).starts_with(' ') ? "/" : "\\\\";
        else if (character == '"')
            quoted += "\\\"";
        else if (character == '\n')
            quoted += "\\n";
        else if (character != '\r')
            quoted += character;
    }
    return quoted + '"';
}

static std::string WriteNumber(double number) {
    if (std::isnan(number))
        return "0";
    if (std::isinf(number))
        return number > 0 ? "1e999" : "-1e999";
    return NumberText(number);
}

static std::string WriteTable(const DialogueTable& table);

static std::string WriteValue(const DialogueValue& value) {
    if (value.IsTable())
        return WriteTable(value.AsTable());
    if (value.IsText())
        return Quote(value.TextView());
    if (value.IsNumber())
        return WriteNumber(value.AsNumber());
    if (value.IsBool())
        return value.AsBool() ? "true" : "false";
    return "nil";
}

static bool IsPlainName(std::string_view name) {
    const bool beginsWithDigit = !name.empty() && name[0] >= '0' && name[0] <= '9';
    return !name.empty() && !beginsWithDigit && std::ranges::all_of(name, [](char character) {
        return IsPlainLetterOrDigit(character) || character == '_';
    });
}

static std::string WriteTable(const DialogueTable& table) {
    std::string text = "{";
    for (const auto& [key, value] : table) {
        if (text.size() > 1)
            text += ", ";
        text += IsPlainName(key.TextView()) ? key.AsText() : '[' + WriteValue(key) + ']';
        text += '=' + WriteValue(value);
    }
    return text + '}';
}

std::string VariableText::Write(const std::vector<std::string>& includedSets) {
    const DialogueValue variables = DialogueState::ReadVariables();
    if (!variables.IsTable())
        return {};
    DialogueTable included;
    for (const DialogueTableEntry& variable : variables.AsTable())
        if (std::any_of(includedSets.begin(), includedSets.end(),
                        [&](const std::string& set) { return variable.key.AsText().starts_with(set); }))
            included.push_back(variable);
    return "Variable=" + WriteTable(included) + "; ";
}

DialogueTable VariableText::Read(std::string_view text) {
    LiteralReader reader(text);
    reader.Expect("Variable");
    reader.Expect("=");
    const DialogueValue variables = reader.ReadValue();
    reader.TryTake(';');
    reader.ExpectEnd();
    if (!variables.IsTable())
        throw std::runtime_error("character 10: expected a table of variables");
    return variables.AsTable();
}
