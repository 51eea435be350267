#include "narrative/scripting/ArticyLuaHelper.h"

#include "narrative/scripting/ArticyLuaManager.h"
#include "narrative/scripting/ExpressionFragment.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/dialogue/Texts.h"
#include "platform/scene/Console.h"
#include "platform/scene/Scenes.h"

#include <algorithm>
#include <unordered_map>

static constexpr std::string_view elementStart = "Variable[";

void ArticyLuaHelper::Run(std::string_view instruction) {
    const auto script = ConvertOnce(Trimmed(instruction));
    if (ArticyLuaManager* runner = Scenes::FindActive<ArticyLuaManager>()) {
        runner->Run(*script);
        return;
    }
    Console::Error("Can't find Articy Lua Manager. Add it in the scene!");
    DialogueState::Run(*script);
}

void ArticyLuaHelper::RunInstant(std::string_view instruction) {
    DialogueState::Run(*ConvertOnce(Trimmed(instruction)));
}

bool ArticyLuaHelper::IsTrue(std::string_view condition) {
    return DialogueState::IsTrue(*ConvertOnce(condition));
}

// The game asks the same few thousand texts again and again, and what they become depends only on the names
// of the variables. Shared, because a text that runs may bring a new variable, which empties the store.
std::shared_ptr<const std::string> ArticyLuaHelper::ConvertOnce(std::string_view text) {
    static std::unordered_map<std::string, std::shared_ptr<const std::string>, TextHash, std::equal_to<>>
        known;
    static unsigned namesVersion = 0;
    if (namesVersion != DialogueState::VariableNamesVersion()) {
        namesVersion = DialogueState::VariableNamesVersion();
        known.clear();
    }
    const auto found = known.find(text);
    if (found != known.end())
        return found->second;
    return known.emplace(text, std::make_shared<const std::string>(ConvertExpression(text))).first->second;
}

std::string ArticyLuaHelper::ConvertExpression(std::string_view text) {
    return ConvertExpression(
        text, [](std::string_view name) { return !DialogueState::ReadVariable(name).IsMissing(); });
}

std::string ArticyLuaHelper::ConvertExpression(std::string_view text, const IsVariable& isVariable) {
    if (text.find(elementStart) != std::string_view::npos ||
        text.find("Variable={") != std::string_view::npos)
        return std::string(text);
    if (text.find(';') == std::string_view::npos)
        return ConvertSingleExpression(text, isVariable);

    std::string result;
    while (!text.empty()) {
        const std::string_view piece = text.substr(0, text.find(';'));
        text.remove_prefix(std::min(piece.size() + 1, text.size()));
        if (piece.empty())
            continue;
        if (!result.empty())
            result += ";\n";
        result += ConvertSingleExpression(piece, isVariable);
    }
    return result;
}

// Where the text outside quotes ends that begins here. A quote in a comment opens nothing.
static std::size_t FindQuote(std::string_view text, std::size_t from, bool isOutside) {
    for (std::size_t at = from; at < text.size(); ++at) {
        if (text[at] == '"' && (at == 0 || text[at - 1] != '\\'))
            return at;
        if (isOutside && text.substr(at).starts_with("//"))
            at = std::min(text.find('\n', at), text.size());
    }
    return text.size();
}

std::string ArticyLuaHelper::ConvertSingleExpression(std::string_view piece, const IsVariable& isVariable) {
    std::string result;
    bool isOutside = true;
    for (std::size_t start = 0; start <= piece.size(); isOutside = !isOutside) {
        const std::size_t end = FindQuote(piece, start, isOutside);
        const std::string_view part = piece.substr(start, end - start);
        const bool isBeforeQuote = end < piece.size();
        if (isOutside)
            result += ExpressionFragment(part, isBeforeQuote, isVariable).Convert();
        else
            result += part;
        if (isBeforeQuote)
            result += '"';
        start = end + 1;
    }
    return result;
}
