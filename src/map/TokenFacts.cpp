#include "map/TokenFacts.h"

#include "flow/AtStoryFragmentEnd.h"
#include "map/panels/TokenNamePanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "platform/scene/Texts.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "util/Log.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <optional>
#include <type_traits>

static const ComponentClass<TokenFacts> registration;

struct TokenFacts::Fact {
    const char* function;
    Ref<TokenData> (*find)(const std::string& name);
    DialogueValue (*get)(const TokenData& token);
    void (*set)(TokenData& token, const DialogueValue& value);
    // The new value as a script gives it; none where it can't be used.
    std::optional<DialogueValue> (*read)(const TokenData& token, const DialogueValue& argument);
    const char* heading = nullptr; // of its announcement; without one it changes at once
    AssetPath IconSet::*icon = nullptr;

    static const std::array<Fact, 11> all;
};

namespace {

using City = CityTokenData;
using Country = CountryTokenData;

Ref<TokenData> FindCity(const std::string& name) {
    Ref<TokenData> city = ArticyDataManager::Find<City>(name);
    if (!city)
        Log::Error("Cant find city token data for city name: " + name);
    return city;
}

Ref<TokenData> FindCountry(const std::string& name) {
    Ref<TokenData> country = ArticyDataManager::Find<Country>(name);
    if (!country)
        Log::Error("Cant find country token data for country name: " + name);
    return country;
}

// A record's own getter and setter behind one form.
template <typename Record, auto getter>
DialogueValue Get(const TokenData& token) {
    const auto& value = (static_cast<const Record&>(token).*getter)();
    if constexpr (std::is_enum_v<std::decay_t<decltype(value)>>)
        return static_cast<int>(value);
    else
        return value;
}

template <typename Record, typename Value>
void Hand(Record& record, void (Record::*setter)(Value), const DialogueValue& value) {
    if constexpr (std::is_same_v<Value, std::string>)
        (record.*setter)(value.AsText());
    else
        (record.*setter)(static_cast<Value>(value.AsNumber()));
}

template <typename Record, auto setter>
void Set(TokenData& token, const DialogueValue& value) {
    Hand(static_cast<Record&>(token), setter, value);
}

std::optional<DialogueValue> ReadWords(const TokenData&, const DialogueValue& argument) {
    return argument;
}

std::optional<DialogueValue> ReadDecimal(const TokenData&, const DialogueValue& argument) {
    if (const std::optional<double> number = ParseDecimal(argument.AsText()))
        return *number;
    Log::Error("Cant parse number: " + argument.AsText());
    return std::nullopt;
}

std::optional<DialogueValue> ReadWhole(const TokenData&, const DialogueValue& argument) {
    return std::trunc(argument.AsNumber());
}

std::vector<std::string> Relations() {
    std::vector<std::string> names;
    for (int number = 0; HasName<CountryTokenProperties::RelationsType>(number); ++number)
        names.push_back(EnumName(static_cast<CountryTokenProperties::RelationsType>(number)));
    return names;
}

// A country that isn't on the map yet has no opinion of the player.
std::optional<DialogueValue> ReadRelations(const TokenData& country, const DialogueValue& argument) {
    if (!country.IsTokenEnabled())
        return std::nullopt;
    const std::vector<std::string> names = Relations();
    if (const auto name = std::ranges::find(names, argument.TextView()); name != names.end())
        return static_cast<int>(name - names.begin());
    Log::Error("Cant parse token relationship name: " + argument.AsText());
    return std::nullopt;
}

} // namespace

#define FACT(Kind, Name) &Find##Kind, &Get<Kind, &Kind::Name>, &Set<Kind, &Kind::Set##Name>

constexpr const char* countryDetails = "Country Details Updated";

const std::array<TokenFacts::Fact, 11> TokenFacts::Fact::all = {{
    {"UpdateCityGdp", FACT(City, GDP), &ReadDecimal, "City GDP Updated", &IconSet::categoryEconomy},
    {"UpdateCityPopulation", FACT(City, Population), &ReadDecimal, "City Population Updated",
     &IconSet::connectionsCabinet},
    {"UpdateCityTitle", FACT(City, Title), &ReadWords},
    {"UpdateCitySubtitle", FACT(City, Subtitle), &ReadWords},
    {"UpdateCountryRelationship", FACT(Country, Relations), &ReadRelations, "Country Relationship Updated",
     &IconSet::categoryDiplomacy},
    {"UpdateCountryGDPWorldRank", FACT(Country, GDPWorldRank), &ReadWhole, countryDetails,
     &IconSet::categoryDiplomacy},
    {"UpdateCountryPopulation", FACT(Country, Population), &ReadWhole, countryDetails,
     &IconSet::categoryDiplomacy},
    {"UpdateCountryCapital", FACT(Country, Capital), &ReadWords, countryDetails, &IconSet::categoryDiplomacy},
    {"UpdateCountryPresident", FACT(Country, President), &ReadWords, countryDetails,
     &IconSet::categoryDiplomacy},
    {"UpdateCountryLanguage", FACT(Country, Language), &ReadWords, countryDetails,
     &IconSet::categoryDiplomacy},
    {"UpdateCountryGovernment", FACT(Country, Government), &ReadWords, countryDetails,
     &IconSet::categoryDiplomacy},
}};

#undef FACT

void TokenFacts::Describe(Description<TokenFacts>&) {}

// --- the script functions

void TokenFacts::OnCreated() {
    Register(std::make_index_sequence<std::tuple_size_v<decltype(Fact::all)>>());
}

template <std::size_t... Rows>
void TokenFacts::Register(std::index_sequence<Rows...>) {
    const auto add = [this](const Fact& fact, auto updateByText, auto updateByNumber) {
        const TextMeaning token = Means::Record(fact.find == &FindCity ? "CityToken" : "CountryToken");
        const TextMeaning value = fact.read == &ReadDecimal     ? Means::Number
                                  : fact.read == &ReadRelations ? Means::OneOf("relation", &Relations)
                                                                : Means::Words;
        if (fact.read == &ReadWhole)
            FunctionRegistry::Register(this, fact.function, updateByNumber, {token});
        else
            FunctionRegistry::Register(this, fact.function, updateByText, {token, value});
    };
    (add(Fact::all[Rows], &TokenFacts::UpdateByText<Rows>, &TokenFacts::UpdateByNumber<Rows>), ...);
}

template <std::size_t Row>
void TokenFacts::UpdateByText(const std::string& tokenName, const std::string& value) {
    Update(Fact::all[Row], tokenName, value);
}

template <std::size_t Row>
void TokenFacts::UpdateByNumber(const std::string& tokenName, float value) {
    Update(Fact::all[Row], tokenName, static_cast<double>(value));
}

void TokenFacts::Update(const Fact& fact, const std::string& tokenName, const DialogueValue& argument) {
    const Ref<TokenData> token = fact.find(tokenName);
    const std::optional<DialogueValue> value = token ? fact.read(*token, argument) : std::nullopt;
    if (!value || *value == Expected(fact, token))
        return;
    if (!fact.heading) {
        fact.set(*token, *value);
        if (const Ref<TokenNamePanel> names = Panels::Instance()->TokenNamePanel())
            names->WriteNames();
        return;
    }
    heldBack.push_back({&fact, token, *value});
    AtStoryFragmentEnd(this, &TokenFacts::ApplyNext);
}

DialogueValue TokenFacts::Expected(const Fact& fact, const Ref<TokenData>& token) const {
    DialogueValue expected = fact.get(*token);
    for (const Change& change : heldBack)
        if (change.fact == &fact && change.token == token)
            expected = change.value;
    return expected;
}

void TokenFacts::ApplyNext() {
    const Change change = heldBack.front();
    heldBack.erase(heldBack.begin());
    change.fact->set(*change.token, change.value);
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!notifications)
        return;
    notifications->AddNotificationToQueue({change.fact->heading, change.token->Title(),
                                           Panels::Instance()->GetIconSet().*change.fact->icon,
                                           [notifications, name = change.token->nameInDatabase] {
                                               notifications->GoToTokenOpenInfoPanel(name);
                                           },
                                           true});
}
