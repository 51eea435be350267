#pragma once

#include <string>
#include <string_view>

// Small settings of this device, one typed value a key, kept in the file "playersettings.dat".
//
// Setters change only the memory: whoever wants a change kept calls Save, which writes everything.
class LocalPlayerSettings {
public:
    static void SetInt(std::string_view key, int value);
    static void SetFloat(std::string_view key, float value);
    static void SetString(std::string_view key, std::string_view value);
    static void SetBool(std::string_view key, bool value);

    // The default where the key is missing or holds a value of another type, and for an empty text.
    static int GetInt(std::string_view key, int defaultValue = 0);
    static float GetFloat(std::string_view key, float defaultValue = 0.0f);
    static std::string GetString(std::string_view key, std::string_view defaultValue = "");
    static bool GetBool(std::string_view key, bool defaultValue = false);

    static bool HasKey(std::string_view key);
    static void DeleteKey(std::string_view key);
    // What the other key held is gone, also where there is nothing to move.
    static void Rename(std::string_view key, std::string_view newKey);
    static void DeleteAll();

    static void Save();

    // Forgets what was read, as a new process would.
    static void Reset();
};
