#pragma once

#include <functional>
#include <string>
#include <string_view>

// Through here the whole game tests the story's conditions and runs its
// instructions. Both are written in the narrative syntax ("BaseGame.Democratic++",
// "&&", "!=") and become Lua by fixed text rules; a text that already reaches into
// the table Variable counts as Lua and stays as it is.
class ArticyLuaHelper {
public:
    using IsVariable = std::function<bool(std::string_view name)>;

    // Starts an instruction. A Wait in it holds the statements after it, so they may run later.
    static void Run(std::string_view instruction);
    // Runs an instruction whole before it returns; waits hold nothing.
    static void RunInstant(std::string_view instruction);
    // An empty condition holds; one that fails doesn't.
    static bool IsTrue(std::string_view condition);

    static std::string ConvertExpression(std::string_view text);
    // For a story that isn't played: its variables aren't live.
    static std::string ConvertExpression(std::string_view text, const IsVariable& isVariable);

private:
    // 0 when it can't be read.
    static int Prepare(std::string_view condition);
    static void ConvertStatement(std::string_view statement, const IsVariable& isVariable,
                                 std::string& result);
};
