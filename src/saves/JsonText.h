#pragma once

#include <string>
#include <string_view>

// Writes a JSON text from left to right. Text that is no valid UTF-8 is repaired: one bad byte would make all
// of it unreadable.
class JsonText {
public:
    explicit JsonText(bool isIndented) : isIndented(isIndented) {}

    void BeginObject() { Begin('{'); }
    void EndObject() { End('}'); }
    void BeginList() { Begin('['); }
    void EndList() { End(']'); }
    // Before the value of a member.
    void Key(std::string_view key);

    void Value(std::string_view text);
    void Value(bool value) { Plain(value ? "true" : "false"); }
    void Value(int value) { Plain(std::to_string(value)); }
    void Value(float value);

    std::string Take() { return std::move(text); }

private:
    void Begin(char bracket);
    void End(char bracket);
    // The comma and the line before an item of a list.
    void BeginItem();
    void BreakLine();
    void Plain(std::string_view value);
    void Quote(std::string_view value);
    std::size_t AppendEscaped(std::string_view rest);

    std::string text;
    bool isIndented;
    int depth = 0;
    bool isFirst = true; // of its object or list
    bool isAfterKey = false;
};
