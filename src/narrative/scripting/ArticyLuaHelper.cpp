#include "narrative/scripting/ArticyLuaHelper.h"

#include "narrative/scripting/ArticyLuaManager.h"
#include "narrative/scripting/ExpressionFragment.h"
#include "platform/dialogue/DialogueRuntimeController.h"
#include "platform/dialogue/DialogueState.h"
#include "platform/scene/Console.h"
#include "platform/scene/Texts.h"
#include "util/Managers.h"

#include <algorithm>
#include <memory_resource>
#include <unordered_map>

static const struct ConversationSyntax {
    ConversationSyntax() { DialogueRuntimeController::SetConversion(&ArticyLuaHelper::ConvertExpression); }
} conversationSyntax;

// Whether the text already reaches into the table Variable.
static bool IsLua(std::string_view text) {
    constexpr std::string_view table = "Variable";
    for (std::size_t at = text.find(table); at != std::string_view::npos; at = text.find(table, at + 1)) {
        const std::string_view after = text.substr(at + table.size());
        if (after.starts_with('[') || after.starts_with("={"))
            return true;
    }
    return false;
}

void ArticyLuaHelper::Run(std::string_view instruction) {
    const std::string script = ConvertExpression(Trimmed(instruction));
    const Ref<Managers> managers = Managers::Instance();
    const Ref<ArticyLuaManager> runner = managers ? managers->ArticyLuaManager() : nullptr;
    if (runner) {
        runner->Run(script);
        return;
    }
    Console::Error("Can't find Articy Lua Manager. Add it in the scene!");
    DialogueState::Run(script);
}

void ArticyLuaHelper::RunInstant(std::string_view instruction) {
    const std::string script = ConvertExpression(Trimmed(instruction));
    DialogueState::Run(script);
}

bool ArticyLuaHelper::IsTrue(std::string_view condition) {
    if (Trimmed(condition).empty())
        return true;
    const int prepared = Prepare(condition);
    if (prepared == 0)
        return DialogueState::IsTrue(ConvertExpression(condition)); // which reports what is wrong with it
    return DialogueState::IsTrue(prepared, condition);
}

// The game asks the same few thousand conditions again and again, and what they become depends only on the
// names of the variables. They lie together in memory of their own: to find one that is scattered among all
// else takes longer than to test it.
int ArticyLuaHelper::Prepare(std::string_view condition) {
    constexpr std::size_t places = 16'384; // so many that few conditions share one
    static std::pmr::unsynchronized_pool_resource memory;
    static std::pmr::unordered_map<std::pmr::string, int, TextHash, std::equal_to<>> known(places, &memory);
    static unsigned namesVersion = 0;
    const unsigned version = DialogueState::VariableNamesVersion();
    if (namesVersion != version) {
        namesVersion = version;
        known.clear();
    }
    const auto found = known.find(condition);
    if (found != known.end())
        return found->second;
    const int prepared = DialogueState::PrepareCondition(ConvertExpression(condition));
    known.emplace(condition, prepared);
    return prepared;
}

std::string ArticyLuaHelper::ConvertExpression(std::string_view text) {
    return ConvertExpression(
        text, [](std::string_view name) { return !DialogueState::ReadVariable(name).IsMissing(); });
}

std::string ArticyLuaHelper::ConvertExpression(std::string_view text, const IsVariable& isVariable) {
    if (IsLua(text))
        return std::string(text);
    std::string result;
    result.reserve(3 * text.size());
    while (!text.empty()) {
        const std::string_view statement = text.substr(0, text.find(';'));
        text.remove_prefix(std::min(statement.size() + 1, text.size()));
        if (statement.empty())
            continue;
        if (!result.empty())
            result += ";\n";
        ConvertStatement(statement, isVariable, result);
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

void ArticyLuaHelper::ConvertStatement(std::string_view statement, const IsVariable& isVariable,
                                       std::string& result) {
    if (statement.find('"') == std::string_view::npos)
        return ExpressionFragment(statement, false, isVariable, result).Convert();

    bool isOutside = true;
    for (std::size_t start = 0; start <= statement.size(); isOutside = !isOutside) {
        const std::size_t end = FindQuote(statement, start, isOutside);
        const std::string_view part = statement.substr(start, end - start);
        const bool isBeforeQuote = end < statement.size();
        if (isOutside)
            ExpressionFragment(part, isBeforeQuote, isVariable, result).Convert();
        else
            result += part;
        if (isBeforeQuote)
            result += '"';
        start = end + 1;
    }
}
