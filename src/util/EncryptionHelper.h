#pragma once

#include <string>
#include <string_view>

// Random texts and digests for signing in, and the scrambling of the small files on the device.
class EncryptionHelper {
public:
    // From 64 characters that are safe in addresses.
    static std::string GenerateRandomString(int length);
    // A new one each time: "0f8fad5b-d9cb-469f-a165-70867728950e".
    static std::string GenerateIdentifier();
    // 64 lower-case hexadecimal digits.
    static std::string GenerateSHA256(std::string_view rawString);
    // In place; a second call with the same key brings the bytes back.
    static void XorWithKey(std::string& bytes, std::string_view key);
};
