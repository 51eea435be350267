#include "online/accounts/LoginHelper.h"

#include "platform/cloud/CloudDevice.h"
#include "platform/scene/Texts.h"

#include <algorithm>
#include <string_view>

static bool IsMadeOf(std::string_view text, std::string_view others) {
    return std::ranges::all_of(text, [&](char character) {
        return IsPlainLetterOrDigit(character) || others.find(character) != others.npos;
    });
}

LoginHelper::LoginMethod LoginHelper::GetLoginMethodUsed() {
    if (!CloudDevice::HasAccount())
        return LoginMethod::Anonymous;
    return CloudDevice::User().hasPassword ? LoginMethod::Email : LoginMethod::Google;
}

std::string LoginHelper::NameOf(LoginMethod method) {
    constexpr const char* names[] = {"Anonymous", "Email", "Google", "Apple"};
    return names[static_cast<int>(method)];
}

std::string LoginHelper::ProblemOfEmail(const std::string& email) {
    if (email.empty())
        return "E-mail is required.";
    return IsEmailInputValid(email) ? "" : "Enter a valid e-mail address.";
}

bool LoginHelper::IsEmailInputValid(const std::string& email) {
    const std::string_view text = email;
    const std::size_t at = text.find('@');
    const std::size_t dot = text.rfind('.');
    if (at == text.npos || at == 0 || dot == text.npos || dot < at + 2 || text.size() - dot < 3)
        return false;
    return IsMadeOf(text.substr(0, at), "._%+-'") && IsMadeOf(text.substr(at + 1), ".-");
}

std::string LoginHelper::ReasonOfRefusal(const std::string& errorMessage) {
    return errorMessage == "An internal error has occurred." ? "Unable to login with the given credentials."
                                                             : errorMessage;
}

bool LoginHelper::IsPasswordInputValid(const std::string& password) {
    return CharacterCount(password) >= 6 && password.find_first_of("\r\n") == std::string::npos;
}
