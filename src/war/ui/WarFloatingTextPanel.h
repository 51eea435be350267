#pragma once

#include "platform/scene/Component.h"

#include <string>

class WarToken;

// Lets words and numbers rise over units.
class WarFloatingTextPanel : public Component {
public:
    enum class StatColor { Positive = 0, Default = 1, Negative = 2 };

    virtual void Setup(const Ref<WarToken>& unit, int value) = 0;
    virtual void Setup(const Ref<WarToken>& unit, const std::string& text, StatColor color) = 0;
};
