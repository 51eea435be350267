#pragma once

#include <string>

// How the player has signed in, and whether what was typed can be right.
class LoginHelper {
public:
    enum class LoginMethod { Anonymous = 0, Email = 1, Google = 2, Apple = 3 };

    static LoginMethod GetLoginMethodUsed();
    static std::string NameOf(LoginMethod method);
    static bool IsEmailInputValid(const std::string& email);
    // What is wrong with an address, in words for the player, or nothing.
    static std::string ProblemOfEmail(const std::string& email);
    // A server doesn't say whether address or password was wrong.
    static std::string ReasonOfRefusal(const std::string& errorMessage);
    // Six characters or more, none of them a line break.
    static bool IsPasswordInputValid(const std::string& password);
};
