#pragma once

#include <string>

// How the player has signed in, and whether what was typed can be right.
class LoginHelper {
public:
    enum class LoginMethod { Anonymous = 0, Email = 1, Google = 2, Apple = 3 };

    static LoginMethod GetLoginMethodUsed();
    static bool IsEmailInputValid(const std::string& email);
    // Six characters or more, none of them a line break.
    static bool IsPasswordInputValid(const std::string& password);
};
