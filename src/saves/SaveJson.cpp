#include "saves/SaveJson.h"

#include "narrative/scripting/VariableText.h"
#include "platform/device/JsonReader.h"
#include "platform/scene/EnumName.h"
#include "util/Log.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace {

using Json = nlohmann::json;
// In the order of the fields, and 0.1f as 0.1.
using WrittenJson = nlohmann::basic_json<nlohmann::ordered_map, std::vector, std::string, bool, std::int64_t,
                                         std::uint64_t, float>;

// The fields of each record, in the order of the file.

void VisitFields(auto& visit, EntityUpdate& record) {
    visit("nameInDatabase", record.nameInDatabase);
    visit("fieldName", record.fieldName);
    visit("fieldValue", record.fieldValue);
}

void VisitFields(auto& visit, WarSaveData::WarTokenSaveData& record) {
    visit("guid", record.guid);
    visit("unitTypeName", record.unitTypeName);
    visit("tileName", record.tileName);
    visit("allegiance", record.allegiance);
    visit("remainingOrganization", record.remainingOrganization);
    visit("rotation", record.rotation);
    visit("isDeployedWithInstruction", record.isDeployedWithInstruction);
    visit("tokenStatusEffects", record.tokenStatusEffects);
}

void VisitFields(auto& visit, WarSaveData::WarBattleSaveData& record) {
    visit("battleType", record.battleType);
    visit("attackerGuid", record.attackerGuid);
    visit("defenderGuid", record.defenderGuid);
    visit("attackersSupportersGuid", record.attackersSupportersGuid);
    visit("defendersSupportersGuid", record.defendersSupportersGuid);
}

void VisitFields(auto& visit, WarSaveData::WarObjectiveSaveData& record) {
    visit("objectiveDataName", record.objectiveDataName);
    visit("state", record.state);
}

void VisitFields(auto& visit, WarSaveData::WarTileSaveData::LevelChange& record) {
    visit("level", record.level);
}

void VisitFields(auto& visit, WarSaveData::WarTileSaveData::StateChange& record) {
    visit("state", record.state);
}

void VisitFields(auto& visit, WarSaveData::WarTileSaveData& record) {
    visit("allegiance", record.allegiance);
    visit("tileName", record.tileName);
    visit("fortLevelChanges", record.fortLevelChanges);
    visit("coastalArtilleryChanges", record.coastalArtilleryChanges);
    visit("antiAirChanges", record.antiAirChanges);
    visit("enemyAirFieldChanges", record.enemyAirFieldChanges);
    visit("supplyLineConnectionBrokenChanges", record.supplyLineConnectionBrokenChanges);
}

void VisitFields(auto& visit, WarSaveData::TileAllegianceChangeSaveData& record) {
    visit("tileName", record.tileName);
    visit("storyFragmentNameInDatabase", record.storyFragmentNameInDatabase);
    visit("onAllegianceChangedTo", record.onAllegianceChangedTo);
}

void VisitFields(auto& visit, WarSaveData::WarStartBattleEventSaveData& record) {
    visit("tileName", record.tileName);
    visit("storyFragmentNameInDatabase", record.storyFragmentNameInDatabase);
}

void VisitFields(auto& visit, WarSaveData::WarCountSaveData& record) {
    visit("variableName", record.variableName);
    visit("value", record.value);
}

void VisitFields(auto& visit, WarSaveData& record) {
    visit("warFragmentName", record.warFragmentName);
    visit("warTokenSaveData", record.warTokenSaveData);
    visit("warBattleSaveData", record.warBattleSaveData);
    visit("warObjectiveSaveData", record.warObjectiveSaveData);
    visit("warTileSaveData", record.warTileSaveData);
    visit("tileAllegianceChangeSaveData", record.tileAllegianceChangeSaveData);
    visit("warStartBattleEventSaveData", record.warStartBattleEventSaveData);
    visit("begunWarFragmentName", record.begunWarFragmentName);
    visit("warCountSaveData", record.warCountSaveData);
}

void VisitFields(auto& visit, SaveData& record) {
    visit("saveFileType", record.saveFileType);
    visit("campaignName", record.campaignName);
    visit("currentStoryPack", record.currentStoryPack);
    visit("turnNo", record.turnNo);
    visit("saveFileName", record.saveFileName);
    visit("sceneBuildIndex", record.sceneBuildIndex);
    visit("lastModified", record.lastModified);
    visit("version", record.version);
    visit("isVersionMismatched", record.isVersionMismatched);
    visit("isOrriskModeOn", record.isOrriskModeOn);
    visit("notes", record.notes);
    visit("warSaveData", record.warSaveData);
    visit("variables", record.variables);
    visit("entityUpdates", record.entityUpdates);
}

template <typename T>
struct IsList : std::false_type {};
template <typename T>
struct IsList<std::vector<T>> : std::true_type {};

template <typename T>
WrittenJson ToJson(const T& value) {
    if constexpr (std::is_enum_v<T>) {
        return static_cast<int>(value);
    } else if constexpr (std::is_arithmetic_v<T> || std::is_same_v<T, std::string>) {
        return value;
    } else if constexpr (IsList<T>::value) {
        WrittenJson::array_t list;
        for (const auto& item : value)
            list.push_back(ToJson(item));
        return WrittenJson(std::move(list));
    } else {
        WrittenJson::object_t record;
        record.reserve(16); // where it grows, it copies what it has
        auto write = [&record](const char* key, const auto& field) {
            record.emplace_back(key, ToJson(field));
        };
        VisitFields(write, const_cast<T&>(value));
        return WrittenJson(std::move(record));
    }
}

// A value of another kind than expected counts as missing.
// False where a kind is unknown: a list leaves out what it belongs to.
template <typename T>
bool FromJson(Json& json, T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        if (json.is_boolean())
            value = json.get<bool>();
    } else if constexpr (std::is_enum_v<T>) {
        if (!json.is_number_integer())
            return true;
        if (!HasName<T>(json.get<long long>())) {
            Log::Error("Expected one of the kinds of a save's record, found " + json.dump());
            return false;
        }
        value = static_cast<T>(json.get<long long>());
    } else if constexpr (std::is_same_v<T, int>) {
        constexpr std::numeric_limits<int> limits;
        const double number = json.is_number_integer() ? json.get<double>() : HUGE_VAL;
        if (number >= limits.min() && number <= limits.max())
            value = static_cast<int>(number);
    } else if constexpr (std::is_same_v<T, float>) {
        if (json.is_number())
            value = json.get<float>();
    } else if constexpr (std::is_same_v<T, std::string>) {
        if (json.is_string())
            value = std::move(json.get_ref<std::string&>());
    } else if constexpr (IsList<T>::value) {
        if (!json.is_array())
            return true;
        for (Json& item : json)
            if (typename T::value_type read{}; FromJson(item, read))
                value.push_back(std::move(read));
    } else if (json.is_object()) {
        bool isKnown = true;
        auto read = [&](const char* key, auto& field) {
            const auto found = json.find(key);
            if (found != json.end())
                isKnown = FromJson(*found, field) && isKnown;
        };
        VisitFields(read, value);
        return isKnown;
    }
    return true;
}

} // namespace

std::string SaveJson::Write(const SaveData& saveData, Layout layout) {
    return ToJson(saveData).dump(layout == Layout::Indented ? 4 : -1, ' ', false,
                                 WrittenJson::error_handler_t::replace);
}

SaveData SaveJson::Read(std::string_view text) {
    Json json = JsonReader::Read(text);
    if (!json.is_object())
        throw std::runtime_error("expected a record, found " + std::string(json.type_name()));
    if (const Json& kind = json["saveFileType"];
        !kind.is_number_integer() || !HasName<SaveFileType>(kind.get<long long>()))
        throw std::runtime_error("expected the kind of a save, found " + kind.dump());
    for (const char* needed : {"campaignName", "variables"})
        if (!json[needed].is_string())
            throw std::runtime_error("expected a text for \"" + std::string(needed) + "\", found " +
                                     json[needed].type_name());
    SaveData saveData;
    FromJson(json, saveData);
    if (!saveData.variables.empty())
        VariableText::Read(saveData.variables);
    return saveData;
}

std::string SaveJson::FindCampaignName(std::string_view text) {
    std::string name;
    bool isNext = false;
    const auto look = [&](int depth, Json::parse_event_t event, const Json& value) {
        if (event == Json::parse_event_t::key)
            isNext = depth == 1 && value == "campaignName";
        else if (std::exchange(isNext, false) && value.is_string())
            name = value.get<std::string>();
        return depth == 0 || event == Json::parse_event_t::key; // nothing else is kept
    };
    const std::size_t start = std::min(text.find('{'), text.size());
    [[maybe_unused]] const Json rest = Json::parse(text.substr(start), look, false);
    return name;
}
