#pragma once

#include "checks/StoryNouns.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// Reads one condition or instruction as its writer meant it, and tells what the game wouldn't understand.
class ScriptCheck {
public:
    enum class Kind { Condition, Instruction };

    ScriptCheck(std::string_view text, Kind kind, StoryNouns& nouns, StoryFindings& findings);
    void Run();
    // What its calls name in quotes and isn't there.
    const std::vector<std::string_view>& WrongNames() const { return wrongNames; }

private:
    enum class Part { Word, Number, Text, Sign, End };
    struct Token {
        Part part;
        std::string_view text; // without the quotes
    };

    // False after a quote that is never closed: nobody knows what was meant to stand in it.
    bool Read();
    bool ReadQuoted(std::size_t& at);
    void CheckToken(std::size_t index);
    void CheckWord(std::size_t index);
    void CheckSign(std::size_t index);
    void CheckValue(std::string_view name, std::size_t index);
    void CheckCall(std::size_t index);
    // All up to the closing bracket; returns how many there are.
    std::size_t CheckArguments(std::size_t begin, std::size_t end, std::string_view function);
    void CheckArgument(std::size_t begin, std::size_t end, std::size_t number, std::string_view function);
    void CheckLua();

    const Token& At(std::size_t index) const { return tokens[std::min(index, tokens.size() - 1)]; }
    // Behind the bracket that closes the one at this index; 0 when none does.
    std::size_t FindClosing(std::size_t open) const;
    void Tell(std::string_view word, std::string message, const StoryFindings::Names* known = nullptr);

    std::string_view text;
    Kind kind;
    StoryNouns& nouns;
    StoryFindings& findings;
    std::vector<Token> tokens;
    std::vector<std::string_view> wrongNames;
    bool isRight = true;
};
