#include "narrative/scripting/ExpressionFragment.h"

#include "platform/scene/Texts.h"

#include <algorithm>
#include <cstring>

bool IsWordCharacter(char character) {
    return IsPlainLetterOrDigit(character) || character == '_' ||
           static_cast<unsigned char>(character) >= 0x80;
}

static std::size_t WordEnd(std::string_view text, std::size_t from) {
    while (from < text.size() && IsWordCharacter(text[from]))
        ++from;
    return from;
}

ExpressionFragment::ExpressionFragment(std::string_view source, bool isBeforeQuote,
                                       const ArticyLuaHelper::IsVariable& isVariable, std::string& result)
    : source(Trimmed(source)),
      isBeforeQuote(isBeforeQuote),
      isVariable(isVariable),
      result(result),
      start(result.size()) {}

void ExpressionFragment::Convert() {
    while (at < source.size()) {
        if (IsWordCharacter(source[at]))
            TakeWord();
        else if (!TakeOperator())
            result += source[at++];
    }
    if (hasCompoundAssignment && !hasComment)
        std::replace_if(result.begin() + start, result.end(), IsBlank, ' ');
    BracketSubtractions();
    // The line's end went with the blanks before the quote, but it is what ends a comment.
    if (hasComment && isBeforeQuote && result.find('\n', result.rfind("--")) == std::string::npos)
        result += '\n';
}

bool ExpressionFragment::TakeOperator() {
    switch (source[at]) {
    case '/':
        return TakeComment();
    case '&':
        return Take("&&", " and ");
    case '|':
        return Take("||", " or ");
    case '!':
        return Take("!=", "~=");
    case '+':
    case '-':
        return TakeCompoundAssignment();
    default:
        return false;
    }
}

bool ExpressionFragment::Take(std::string_view text, std::string_view replacement) {
    if (!source.substr(at).starts_with(text))
        return false;
    result += replacement;
    at += text.size();
    return true;
}

bool ExpressionFragment::TakeComment() {
    if (!source.substr(at).starts_with("//"))
        return false;
    const std::size_t end = std::min(source.find('\n', at), source.size());
    result += "--";
    result += source.substr(at + 2, end - at - 2);
    at = end;
    hasComment = true;
    return true;
}

void ExpressionFragment::TakeWord() {
    const std::string_view rest = source.substr(at);
    const std::string_view variable = FindVariable(rest);
    if (!variable.empty()) {
        at += variable.size();
        Write("Variable[\"");
        const std::size_t start = result.size() - std::strlen("Variable[\"");
        result += variable;
        result += "\"]";
        TakeStep(start);
        return;
    }

    const std::string_view word = rest.substr(0, WordEnd(rest, 0));
    const std::string_view after = rest.substr(word.size());
    const bool isMember = at > 0 && source[at - 1] == '.';
    at += word.size();
    if (word == "random" && !isMember && (after.starts_with("(") || after.starts_with(" ("))) {
        result += "math.random(";
        at += after.find('(') + 1;
        return;
    }
    Write(word);
}

// The longest run of words joined by points that is a variable's name.
std::string_view ExpressionFragment::FindVariable(std::string_view words) const {
    if (words[0] >= '0' && words[0] <= '9')
        return {};
    std::size_t end = WordEnd(words, 0);
    while (end + 1 < words.size() && words[end] == '.' && IsWordCharacter(words[end + 1]))
        end = WordEnd(words, end + 1);
    std::string_view name = words.substr(0, end);
    while (!name.empty() && !isVariable(name)) {
        const std::size_t point = name.rfind('.');
        name = name.substr(0, point == std::string_view::npos ? 0 : point);
    }
    return name;
}

void ExpressionFragment::Write(std::string_view word) {
    if (result.ends_with('!') && word.starts_with("Variable")) {
        result.pop_back();
        result += "false == ";
    }
    result += word;
}

// "Name++" becomes "Name = Name + 1".
void ExpressionFragment::TakeStep(std::size_t variableStart) {
    std::size_t sign = at;
    while (sign < source.size() && IsBlank(source[sign]))
        ++sign;
    const std::string_view rest = source.substr(sign);
    if (!rest.starts_with("++") && !rest.starts_with("--"))
        return;
    const std::string variable = result.substr(variableStart);
    result += " = " + variable + (rest[0] == '+' ? " + 1" : " - 1");
    at = sign + 2;
}

// "Name += value" becomes "Name = Name + value". The operator must stand apart from the name.
bool ExpressionFragment::TakeCompoundAssignment() {
    const std::string_view rest = source.substr(at);
    if (!rest.starts_with("+=") && !rest.starts_with("-="))
        return false;
    const auto before = result.rend() - start;
    const auto nameEnd = std::find_if_not(result.rbegin(), before, IsBlank);
    if (nameEnd == before || nameEnd == result.rbegin())
        return false;
    const auto nameStart = std::find_if(nameEnd, before, IsBlank);
    const std::string name(nameStart.base(), nameEnd.base());

    result += "= ";
    result += name;
    result += ' ';
    result += rest[0];
    at += 2;
    if (at < source.size() && !IsBlank(source[at]))
        result += ' ';
    if (rest[0] == '-')
        subtractions.push_back(result.size());
    hasCompoundAssignment = true;
    return true;
}

// Where the expression ends that begins at the given place, and whether it joins terms with + or -.
struct ExpressionExtent {
    std::size_t end;
    bool isJoined;
};

static ExpressionExtent MeasureExpression(std::string_view text, std::size_t start) {
    ExpressionExtent extent{start, false};
    int depth = 0;
    bool needsOperand = true;
    for (std::size_t at = start; at < text.size();) {
        const char character = text[at];
        if (IsBlank(character)) {
            ++at;
            continue;
        }
        if (text.substr(at).starts_with("--"))
            break;

        std::size_t end = at + 1;
        if (IsWordCharacter(character)) {
            end = WordEnd(text, at);
            const std::string_view word = text.substr(at, end - at);
            const bool isOperator = word == "and" || word == "or" || word == "not";
            if (!isOperator && !needsOperand && depth == 0)
                break; // the next statement
            needsOperand = isOperator;
        } else if (character == '"') {
            end = std::min(text.find('"', end), text.size() - 1) + 1;
            needsOperand = false;
        } else if (character == '(' || character == '[' || character == '{') {
            ++depth;
            needsOperand = true;
        } else if (character == ')' || character == ']' || character == '}') {
            if (--depth < 0)
                break;
            needsOperand = false;
        } else {
            if ((character == '+' || character == '-') && !needsOperand && depth == 0)
                extent.isJoined = true;
            needsOperand = true;
        }
        at = end;
        extent.end = end;
    }
    return extent;
}

// Without brackets "X -= A + 1" would add the 1.
void ExpressionFragment::BracketSubtractions() {
    for (auto start = subtractions.rbegin(); start != subtractions.rend(); ++start) {
        const ExpressionExtent extent = MeasureExpression(result, *start);
        const bool mayGoOn =
            isBeforeQuote && result.find_first_not_of(blankCharacters, extent.end) == std::string::npos;
        if (!extent.isJoined || mayGoOn)
            continue;
        result.insert(extent.end, 1, ')');
        result.insert(result.find_first_not_of(blankCharacters, *start), 1, '(');
    }
}
