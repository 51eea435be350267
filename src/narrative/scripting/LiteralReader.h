#pragma once

#include "platform/dialogue/DialogueValue.h"

#include <string>
#include <string_view>

// Reads literals as Lua spells them: nil, booleans, numbers, texts in double quotes
// and tables of these. Whatever else stands there is an error, std::runtime_error.
class LiteralReader {
public:
    explicit LiteralReader(std::string_view text) : text(text) {}

    DialogueValue ReadValue();
    void Expect(std::string_view word);
    bool TryTake(char character);
    void ExpectEnd();

private:
    DialogueTable ReadTable();
    std::string ReadText();
    double ReadNumber();
    std::string_view PeekName();
    char Peek();
    [[noreturn]] void Fail(const std::string& expected) const;

    std::string_view text;
    std::size_t at = 0;
    int depth = 0;
};
