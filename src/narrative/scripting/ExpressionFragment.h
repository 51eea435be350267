#pragma once

#include "narrative/scripting/ArticyLuaHelper.h"

#include <string>
#include <string_view>
#include <vector>

// Of a name in a script. Letters beyond ASCII are parts of it too.
bool IsWordCharacter(char character);

// Turns one piece of narrative syntax that stands outside quotes into Lua, in
// one walk over its characters.
class ExpressionFragment {
public:
    // A quoted text may follow in the same statement; then its last expression is not complete here.
    ExpressionFragment(std::string_view source, bool isBeforeQuote,
                       const ArticyLuaHelper::IsVariable& isVariable, std::string& result);

    // Adds it to the result.
    void Convert();

private:
    bool Take(std::string_view text, std::string_view replacement);
    bool TakeOperator();
    bool TakeComment();
    void TakeWord();
    void TakeStep(std::size_t variableStart);
    bool TakeCompoundAssignment();
    std::string_view FindVariable(std::string_view words) const;
    void Write(std::string_view word);
    void BracketSubtractions();

    std::string_view source;
    std::size_t at = 0;
    bool isBeforeQuote;
    const ArticyLuaHelper::IsVariable& isVariable;

    std::string& result;
    const std::size_t start;               // in the result
    std::vector<std::size_t> subtractions; // where in the result the right side of a "-=" begins
    bool hasCompoundAssignment = false;
    bool hasComment = false;
};
