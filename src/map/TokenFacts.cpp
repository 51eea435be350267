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
#include <cmath>
#include <functional>
#include <optional>
#include <type_traits>

static const ComponentClass<TokenFacts> registration;

namespace {

using City = CityTokenData;
using Country = CountryTokenData;
using Relation = CountryTokenProperties::RelationsType;

// How a script gives the new value.
enum class Given { Words, Decimal, WholeNumber, Relation };

Ref<TokenData> FindToken(bool isCity, const std::string& name) {
    Ref<TokenData> token;
    if (isCity)
        token = ArticyDataManager::Find<City>(name);
    else
        token = ArticyDataManager::Find<Country>(name);
    const std::string kind = isCity ? "city" : "country";
    if (!token)
        Log::Error("Cant find " + kind + " token data for " + kind + " name: " + name);
    return token;
}

std::vector<std::string> Relations() {
    std::vector<std::string> names;
    for (int number = 0; HasName<Relation>(number); ++number)
        names.push_back(EnumName(static_cast<Relation>(number)));
    return names;
}

// None where it can't be used.
std::optional<DialogueValue> Read(const DialogueValue& argument, Given given) {
    switch (given) {
    case Given::Words:
        return argument;
    case Given::WholeNumber:
        return std::trunc(argument.AsNumber());
    case Given::Decimal:
        if (const std::optional<double> number = ParseDecimal(argument.AsText()))
            return *number;
        Log::Error("Cant parse number: " + argument.AsText());
        return std::nullopt;
    case Given::Relation:
        const std::vector<std::string> names = Relations();
        if (const auto name = std::ranges::find(names, argument.TextView()); name != names.end())
            return static_cast<int>(name - names.begin());
        Log::Error("Cant parse token relationship name: " + argument.AsText());
        return std::nullopt;
    }
    return std::nullopt;
}

} // namespace

struct TokenFacts::Fact {
    // The value's getter and setter in its record.
    template <typename Record, typename Value, typename Parameter>
    Fact(const char* function, Value (Record::*getter)() const, void (Record::*setter)(Parameter),
         Given given, const char* heading = nullptr, AssetPath IconSet::*icon = nullptr)
        : function(function),
          isOfCity(std::is_same_v<Record, City>),
          get([getter](const TokenData& token) -> DialogueValue {
              const auto value = (static_cast<const Record&>(token).*getter)();
              if constexpr (std::is_enum_v<Value>)
                  return static_cast<int>(value);
              else
                  return value;
          }),
          set([setter](TokenData& token, const DialogueValue& value) {
              if constexpr (std::is_same_v<Parameter, std::string>)
                  (static_cast<Record&>(token).*setter)(value.AsText());
              else
                  (static_cast<Record&>(token).*setter)(static_cast<Parameter>(value.AsNumber()));
          }),
          given(given),
          heading(heading),
          icon(icon) {}

    const char* function;
    bool isOfCity;
    std::function<DialogueValue(const TokenData& token)> get;
    std::function<void(TokenData& token, const DialogueValue& value)> set;
    Given given;
    const char* heading; // of its announcement; without one it changes at once
    AssetPath IconSet::*icon;

    static const std::vector<Fact> all;
};

static constexpr const char* details = "Country Details Updated";
static constexpr auto diplomacy = &IconSet::categoryDiplomacy;

const std::vector<TokenFacts::Fact> TokenFacts::Fact::all = {
    {"UpdateCityGdp", &City::GDP, &City::SetGDP, Given::Decimal, "City GDP Updated",
     &IconSet::categoryEconomy},
    {"UpdateCityPopulation", &City::Population, &City::SetPopulation, Given::Decimal,
     "City Population Updated", &IconSet::connectionsCabinet},
    {"UpdateCityTitle", &City::Title, &City::SetTitle, Given::Words},
    {"UpdateCitySubtitle", &City::Subtitle, &City::SetSubtitle, Given::Words},
    {"UpdateCountryRelationship", &Country::Relations, &Country::SetRelations, Given::Relation,
     "Country Relationship Updated", diplomacy},
    {"UpdateCountryGDPWorldRank", &Country::GDPWorldRank, &Country::SetGDPWorldRank, Given::WholeNumber,
     details, diplomacy},
    {"UpdateCountryPopulation", &Country::Population, &Country::SetPopulation, Given::WholeNumber, details,
     diplomacy},
    {"UpdateCountryCapital", &Country::Capital, &Country::SetCapital, Given::Words, details, diplomacy},
    {"UpdateCountryPresident", &Country::President, &Country::SetPresident, Given::Words, details, diplomacy},
    {"UpdateCountryLanguage", &Country::Language, &Country::SetLanguage, Given::Words, details, diplomacy},
    {"UpdateCountryGovernment", &Country::Government, &Country::SetGovernment, Given::Words, details,
     diplomacy},
};

void TokenFacts::Describe(Description<TokenFacts>&) {}

// --- the script functions

void TokenFacts::OnCreated() {
    for (const Fact& fact : Fact::all) {
        const auto update = [this, &fact](const std::string& tokenName, const auto& value) {
            Update(fact, tokenName, value);
        };
        const TextMeaning token = Means::Record(fact.isOfCity ? "CityToken" : "CountryToken");
        const TextMeaning value = fact.given == Given::Decimal    ? Means::Number
                                  : fact.given == Given::Relation ? Means::OneOf("relation", &Relations)
                                                                  : Means::Words;
        if (fact.given == Given::WholeNumber)
            FunctionRegistry::Register(this, fact.function, std::function<void(std::string, float)>(update),
                                       {token});
        else
            FunctionRegistry::Register(this, fact.function,
                                       std::function<void(std::string, std::string)>(update), {token, value});
    }
}

void TokenFacts::Update(const Fact& fact, const std::string& tokenName, const DialogueValue& argument) {
    const Ref<TokenData> token = FindToken(fact.isOfCity, tokenName);
    // A country that isn't on the map yet has no opinion of the player.
    if (!token || (fact.given == Given::Relation && !token->IsTokenEnabled()))
        return;
    const std::optional<DialogueValue> value = Read(argument, fact.given);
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
