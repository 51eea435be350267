#include "core/settings/LocalPlayerSettings.h"

#include "core/settings/BuildConfiguration.h"
#include "platform/device/Device.h"
#include "platform/device/JsonReader.h"
#include "platform/device/KeptFile.h"
#include "util/EncryptionHelper.h"
#include "util/Log.h"
#include "util/ShortestNumber.h"

#include <optional>
#include <utility>

namespace {

using Json = nlohmann::ordered_json;

// One of the four is there; all four are written.
struct SettingValue {
    std::optional<int> Int;
    std::optional<float> Float;
    std::optional<std::string> String;
    std::optional<bool> Bool;
};

using Dictionary = nlohmann::ordered_map<std::string, SettingValue>;

std::optional<Dictionary> loadedDictionary;
KeptFile file;

std::string SettingsPath() {
    return Device::DataFolder() + "/playersettings.dat";
}

template <typename T>
Json ToJson(const std::optional<T>& member) {
    return member ? Json(*member) : Json(nullptr);
}

Json ToJson(const SettingValue& value) {
    Json json;
    json["Int"] = ToJson(value.Int);
    json["Float"] = value.Float ? Json(ShortestNumber(*value.Float)) : Json(nullptr);
    json["String"] = ToJson(value.String);
    json["Bool"] = ToJson(value.Bool);
    return json;
}

template <typename T>
void ReadMember(const Json& json, const char* name, std::optional<T>& member) {
    const auto found = json.find(name);
    if (found != json.end() && !found->is_null())
        member = found->get<T>();
}

Dictionary FromText(const std::string& text) {
    Dictionary dictionary;
    const Json settings = JsonReader::Read<Json>(text);
    if (!settings.is_object())
        throw std::runtime_error("expected settings by name");
    for (const auto& [key, json] : settings.items()) {
        SettingValue value;
        ReadMember(json, "Int", value.Int);
        ReadMember(json, "Float", value.Float);
        ReadMember(json, "String", value.String);
        ReadMember(json, "Bool", value.Bool);
        dictionary.emplace(key, std::move(value));
    }
    return dictionary;
}

Dictionary& Settings() {
    if (loadedDictionary)
        return *loadedDictionary;
    loadedDictionary.emplace(); // whoever hears of an error may ask for settings himself
    const std::string problem = file.Read(SettingsPath(), [](std::string content) {
        EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->settingsKeyPhrase);
        loadedDictionary = FromText(content);
    });
    if (!problem.empty())
        Log::Error(problem, "LocalPlayerSettings", "LoadDictionary", __LINE__);
    return *loadedDictionary;
}

const SettingValue* FindValue(std::string_view key) {
    const auto found = Settings().find(std::string(key));
    return found == Settings().end() ? nullptr : &found->second;
}

} // namespace

void LocalPlayerSettings::SetInt(std::string_view key, int value) {
    Settings()[std::string(key)] = {.Int = value, .Float = {}, .String = {}, .Bool = {}};
}

void LocalPlayerSettings::SetFloat(std::string_view key, float value) {
    Settings()[std::string(key)] = {.Int = {}, .Float = value, .String = {}, .Bool = {}};
}

void LocalPlayerSettings::SetString(std::string_view key, std::string_view value) {
    Settings()[std::string(key)] = {.Int = {}, .Float = {}, .String = std::string(value), .Bool = {}};
}

void LocalPlayerSettings::SetBool(std::string_view key, bool value) {
    Settings()[std::string(key)] = {.Int = {}, .Float = {}, .String = {}, .Bool = value};
}

int LocalPlayerSettings::GetInt(std::string_view key, int defaultValue) {
    const SettingValue* value = FindValue(key);
    return value ? value->Int.value_or(defaultValue) : defaultValue;
}

float LocalPlayerSettings::GetFloat(std::string_view key, float defaultValue) {
    const SettingValue* value = FindValue(key);
    return value ? value->Float.value_or(defaultValue) : defaultValue;
}

std::string LocalPlayerSettings::GetString(std::string_view key, std::string_view defaultValue) {
    const SettingValue* value = FindValue(key);
    return value && !value->String.value_or("").empty() ? *value->String : std::string(defaultValue);
}

bool LocalPlayerSettings::GetBool(std::string_view key, bool defaultValue) {
    const SettingValue* value = FindValue(key);
    return value ? value->Bool.value_or(defaultValue) : defaultValue;
}

bool LocalPlayerSettings::HasKey(std::string_view key) {
    return FindValue(key) != nullptr;
}
void LocalPlayerSettings::DeleteKey(std::string_view key) {
    Settings().erase(std::string(key));
}
void LocalPlayerSettings::Rename(std::string_view key, std::string_view newKey) {
    DeleteKey(newKey);
    if (!HasKey(key))
        return;
    SettingValue value = *FindValue(key);
    DeleteKey(key);
    Settings()[std::string(newKey)] = std::move(value);
}
void LocalPlayerSettings::DeleteAll() {
    Settings().clear();
}
void LocalPlayerSettings::Reset() {
    loadedDictionary.reset();
}

void LocalPlayerSettings::Save() {
    try {
        Json json = Json::object();
        for (const auto& [key, value] : Settings())
            json[key] = ToJson(value);
        std::string content = json.dump(-1, ' ', false, Json::error_handler_t::replace);
        EncryptionHelper::XorWithKey(content, BuildConfiguration::Instance()->settingsKeyPhrase);
        if (const FileResult result = file.Replace(SettingsPath(), content); !result)
            throw std::runtime_error(result.text);
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}
