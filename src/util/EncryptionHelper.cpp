#include "util/EncryptionHelper.h"

#include <sodium.h>

#include <array>
#include <span>
#include <stdexcept>

static std::string InHexadecimal(std::span<const unsigned char> bytes) {
    std::string digits(2 * bytes.size() + 1, '\0');
    sodium_bin2hex(digits.data(), digits.size(), bytes.data(), bytes.size());
    digits.pop_back(); // the terminating zero
    return digits;
}

std::string EncryptionHelper::GenerateRandomString(int length) {
    constexpr std::string_view alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVXYZabcdefghijklmnopqrstuvwxyz-._";
    static_assert(alphabet.size() == 64);
    if (length <= 0)
        throw std::invalid_argument("Expected nonce to have positive length");
    if (sodium_init() < 0)
        throw std::runtime_error("The system gives no secure random numbers");

    std::string text(static_cast<std::size_t>(length), ' ');
    for (char& character : text)
        character = alphabet[randombytes_uniform(alphabet.size())];
    return text;
}

std::string EncryptionHelper::GenerateIdentifier() {
    if (sodium_init() < 0)
        throw std::runtime_error("The system gives no secure random numbers");
    std::array<unsigned char, 16> bytes;
    randombytes_buf(bytes.data(), bytes.size());
    std::string digits = InHexadecimal(bytes);
    for (const std::size_t group : {20u, 16u, 12u, 8u})
        digits.insert(group, 1, '-');
    return digits;
}

std::string EncryptionHelper::GenerateSHA256(std::string_view rawString) {
    std::array<unsigned char, crypto_hash_sha256_BYTES> digest;
    crypto_hash_sha256(digest.data(), reinterpret_cast<const unsigned char*>(rawString.data()),
                       rawString.size());
    return InHexadecimal(digest);
}

void EncryptionHelper::XorWithKey(std::string& bytes, std::string_view key) {
    if (bytes.empty())
        return;
    if (key.empty())
        throw std::invalid_argument("Expected a key that isn't empty");
    for (std::size_t i = 0; i < bytes.size(); ++i)
        bytes[i] = static_cast<char>(bytes[i] ^ key[i % key.size()]);
}
