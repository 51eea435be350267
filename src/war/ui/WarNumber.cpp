#include "war/ui/WarNumber.h"

#include "platform/scene/Theme.h"
#include "platform/ui/Text.h"

std::string WarNumber::WithSign(int value) {
    return (value > 0 ? "+" : "") + std::to_string(value);
}

Color WarNumber::ColorOf(int modifier) {
    if (modifier == 0)
        return *Theme::FindColor("ink");
    return *Theme::FindColor(modifier > 0 ? "good" : "bad");
}

void WarNumber::Show(Text& text, int value, int modifier) {
    text.SetText(std::to_string(value));
    text.SetColor(ColorOf(modifier));
}

std::string WarNumber::Colored(int value, int modifier) {
    return "<color=#" + ColorOf(modifier).ToHex() + ">" + std::to_string(value) + "</color>";
}
