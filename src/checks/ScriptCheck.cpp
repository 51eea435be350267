#include "checks/ScriptCheck.h"

#include "checks/GameScenes.h"
#include "checks/ParameterExtractor.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/ExpressionFragment.h"
#include "platform/dialogue/DialogueDatabase.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <array>

namespace {

template <std::size_t Count>
bool IsOneOf(std::string_view word, const std::array<std::string_view, Count>& words) {
    return std::find(words.begin(), words.end(), word) != words.end();
}

constexpr auto plainWords = std::to_array<std::string_view>(
    {"true", "false", "nil", "and", "or", "not", "if", "then", "else", "end"});
constexpr auto luaFunctions =
    std::to_array<std::string_view>({"random", "math.random", "math.floor", "math.ceil", "math.max",
                                     "math.min", "math.abs", "tostring", "tonumber"});
constexpr auto longSigns =
    std::to_array<std::string_view>({"//", "&&", "||", "==", "!=", "~=", "<=", ">=", "+=", "-=", "++", "--"});

// "AddTokenStatus(CityToken, TokenStatusEffect)"
std::string WithParameters(const FunctionRegistry::LuaFunction& function) {
    std::string list;
    for (std::size_t i = 0; i < function.parameterTypes.size(); ++i) {
        const std::string& type = function.parameterTypes[i];
        std::string parameter = type == "String" ? "text" : type == "Boolean" ? "true/false" : "number";
        if (i < function.meanings.size() && function.meanings[i].kind == TextMeaning::Record)
            parameter = function.meanings[i].detail;
        std::replace(parameter.begin(), parameter.end(), ' ', '/');
        list += (i == 0 ? "" : ", ") + parameter;
    }
    return function.functionName + '(' + list + ')';
}

} // namespace

ScriptCheck::ScriptCheck(std::string_view text, Kind kind, StoryNouns& nouns, StoryFindings& findings)
    : text(text), kind(kind), nouns(nouns), findings(findings) {}

void ScriptCheck::Tell(std::string_view word, std::string message, const StoryFindings::Names* known) {
    isRight = false;
    findings.Add(text, word, std::move(message), known);
}

void ScriptCheck::Run() {
    if (Trimmed(text).empty() || text.find("Variable[") != std::string_view::npos)
        return; // the latter is Lua already
    if (!Read())
        return;
    for (std::size_t index = 0; index + 1 < tokens.size(); ++index)
        CheckToken(index);
    if (isRight)
        CheckLua();
}

bool ScriptCheck::Read() {
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        if (IsBlank(text[at])) {
            ++at;
        } else if (text[at] == '"') {
            if (!ReadQuoted(at))
                return false;
        } else if (text[at] == '\'') {
            Tell(text.substr(at), "texts stand in double quotes: do='Write(\"…\")'");
            return false;
        } else if (BeginsWithCurlyQuote(text.substr(at))) {
            Tell(text.substr(at), "this quote is a curly one; texts stand in straight ones: \"…\"");
            return false;
        } else if (IsWordCharacter(text[at])) {
            const bool isNumber = std::isdigit(static_cast<unsigned char>(text[at]));
            while (at < text.size() &&
                   (IsWordCharacter(text[at]) ||
                    (text[at] == '.' && at + 1 < text.size() && IsWordCharacter(text[at + 1]))))
                ++at;
            tokens.push_back({isNumber ? Part::Number : Part::Word, text.substr(start, at - start)});
        } else {
            at += IsOneOf(text.substr(at, 2), longSigns) ? 2 : 1;
            const std::string_view sign = text.substr(start, at - start);
            if (sign == "//")
                at = std::min(text.find('\n', at), text.size());
            else
                tokens.push_back({Part::Sign, sign});
        }
    }
    tokens.push_back({Part::End, text.substr(text.size())});
    return true;
}

bool ScriptCheck::ReadQuoted(std::size_t& at) {
    const std::size_t start = at++;
    while (at < text.size() && (text[at] != '"' || text[at - 1] == '\\'))
        ++at;
    const std::string_view quoted = text.substr(start + 1, at - start - 1);
    tokens.push_back({Part::Text, quoted});
    if (at == text.size()) {
        Tell(text.substr(start), "this quote is never closed");
        return false;
    }
    ++at;
    if (quoted.find(';') != std::string_view::npos)
        Tell(quoted, "a \";\" in quotes ends the instruction there; write a comma");
    return true;
}

void ScriptCheck::CheckToken(std::size_t index) {
    const Token& token = At(index);
    if (token.part == Part::Sign)
        CheckSign(index);
    else if (token.part == Part::Word && At(index + 1).text == "(" && At(index + 1).part == Part::Sign)
        CheckCall(index);
    else if (token.part == Part::Word)
        CheckWord(index);
}

void ScriptCheck::CheckWord(std::size_t index) {
    const std::string_view word = At(index).text;
    if (IsOneOf(word, plainWords) || nouns.IsVariable(word))
        return;
    const auto& functions = GameScenes::Functions();
    if (functions.contains(word))
        return Tell(word, "\"" + std::string(word) + "\" is a function: write " + std::string(word) + "()");
    if (nouns.IsActor(word))
        return Tell(word, "a name stands in double quotes: \"" + std::string(word) + '"');
    Tell(word, "there is no variable \"" + std::string(word) + '"', &nouns.Variables());
}

void ScriptCheck::CheckSign(std::size_t index) {
    const std::string_view sign = At(index).text;
    const Token& next = At(index + 1);
    if (sign == "(" && FindClosing(index) == 0)
        return Tell(sign, "this bracket is never closed");
    if (sign == "!" &&
        (next.part != Part::Word || IsOneOf(next.text, plainWords) || At(index + 2).text == "("))
        return Tell(sign, "\"!\" stands before a variable only; write (...) == false");
    if (sign == "&" || sign == "|")
        return Tell(sign, "write \"" + std::string(2, sign[0]) + '"');
    if (kind == Kind::Condition && (sign == "=" || sign == "+=" || sign == "-="))
        return Tell(sign, "a condition changes nothing; compare with ==");
    if (kind == Kind::Condition && sign == ";")
        return Tell(sign, "a condition is a single one; join several with && or ||");
    if (sign == "+=" || sign == "-=") {
        const std::size_t at = sign.data() - text.data();
        const bool isApart = at > 0 && IsBlank(text[at - 1]) && at + 2 < text.size() && IsBlank(text[at + 2]);
        if (!isApart)
            Tell(sign, "\"" + std::string(sign) + "\" needs a blank on each side");
    }
    const bool beginsStatement = index < 2 || At(index - 2).text == ";";
    if (kind == Kind::Instruction && sign == "==" && beginsStatement)
        Tell(sign, "this only compares; a value is set with =");
    if (kind == Kind::Instruction && sign == "=" && beginsStatement && index > 0)
        CheckValue(At(index - 1).text, index + 1);
}

// A flag that is set to 1 isn't true.
void ScriptCheck::CheckValue(std::string_view name, std::size_t index) {
    const DialogueVariable* const variable = DialogueState::FindVariable(name);
    const Token& value = At(index);
    const Token& next = At(index + 1);
    if (!variable || (next.part != Part::End && next.text != ";"))
        return; // worked out while playing
    const bool isFlag = value.text == "true" || value.text == "false";
    if (variable->type == DialogueVariableType::Boolean && value.part == Part::Number)
        Tell(value.text, std::string(name) + " is true or false");
    if (variable->type == DialogueVariableType::Number && (value.part == Part::Text || isFlag))
        Tell(value.text, std::string(name) + " is a number");
}

std::size_t ScriptCheck::FindClosing(std::size_t open) const {
    int depth = 0;
    for (std::size_t index = open; index < tokens.size(); ++index) {
        if (tokens[index].part != Part::Sign)
            continue;
        if (tokens[index].text == "(")
            ++depth;
        else if (tokens[index].text == ")" && --depth == 0)
            return index + 1;
    }
    return 0;
}

void ScriptCheck::CheckCall(std::size_t index) {
    const std::string_view name = At(index).text;
    if (IsOneOf(name, luaFunctions))
        return;
    const auto& functions = GameScenes::Functions();
    const auto function = functions.find(name);
    if (function == functions.end()) {
        isRight = false;
        return findings.AddWithAll(text, name, "there is no function \"" + std::string(name) + '"',
                                   GameScenes::FunctionNames());
    }
    const std::size_t end = FindClosing(index + 1);
    if (end == 0)
        return; // told at the bracket

    const std::size_t count = CheckArguments(index + 2, end, name);
    const std::size_t wanted = function->second.parameterTypes.size();
    if (count != wanted)
        Tell(name, WithParameters(function->second) + " takes " + std::to_string(wanted) +
                       " between its brackets, here " +
                       (count == 1 ? "is 1" : "are " + std::to_string(count)));
}

std::size_t ScriptCheck::CheckArguments(std::size_t begin, std::size_t end, std::string_view name) {
    std::size_t count = 0;
    int depth = 0;
    for (std::size_t at = begin; at < end; ++at) {
        const bool isSign = tokens[at].part == Part::Sign;
        depth += isSign && tokens[at].text == "(";
        depth -= isSign && tokens[at].text == ")";
        if (at + 1 < end && !(isSign && tokens[at].text == "," && depth == 0))
            continue;
        if (at > begin)
            CheckArgument(begin, at, count++, name);
        begin = at + 1;
    }
    return count;
}

void ScriptCheck::CheckArgument(std::size_t begin, std::size_t end, std::size_t number,
                                std::string_view name) {
    const FunctionRegistry::LuaFunction& function = GameScenes::Functions().find(name)->second;
    if (end != begin + 1 || number >= function.parameterTypes.size())
        return; // worked out while playing
    const Token& argument = At(begin);
    const bool takesText = function.parameterTypes[number] == "String";
    if (!takesText && argument.part == Part::Text)
        return Tell(argument.text,
                    std::string(name) + " takes a " +
                        (function.parameterTypes[number] == "Boolean" ? "true or false" : "number") +
                        " here, without quotes");
    if (takesText && argument.part == Part::Number)
        return Tell(argument.text, std::string(name) + " takes a text here; texts stand in double quotes");
    if (argument.part != Part::Text || argument.text.find(';') != std::string_view::npos)
        return;
    if (number < function.meanings.size()) {
        const std::size_t before = findings.Count();
        nouns.Check(text, argument.text, function.meanings[number], findings);
        if (findings.Count() > before)
            wrongNames.push_back(argument.text);
        isRight = isRight && wrongNames.empty();
        return;
    }
    const std::string call = std::string(name) + "(\"" + std::string(argument.text) + "\")";
    for (const std::string& parameter : ParameterExtractor::ExtractUniqueParameters(call))
        if (!nouns.IsActor(parameter)) {
            wrongNames.push_back(argument.text);
            Tell(argument.text, "there is no record named \"" + parameter + '"', &nouns.Actors());
        }
}

// What is left can only be told in general: an operator too many, a value too few.
void ScriptCheck::CheckLua() {
    std::string lua = ArticyLuaHelper::ConvertExpression(
        text, [this](std::string_view name) { return nouns.IsVariable(name); });
    if (kind == Kind::Instruction)
        lua = "function()\n" + lua + "\nend";
    if (DialogueState::PrepareCondition(lua) == 0)
        Tell(text, kind == Kind::Condition
                       ? "this condition can't be read: something is missing in it, or too much"
                       : "this instruction can't be read: something is missing in it, or too much");
}
