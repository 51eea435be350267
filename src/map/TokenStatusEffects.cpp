#include "map/TokenStatusEffects.h"

#include "flow/AtStoryFragmentEnd.h"
#include "map/ConditionalEffects.h"
#include "map/Token.h"
#include "map/TokenManager.h"
#include "map/panels/TokenProgressPanel.h"
#include "narrative/ArticyDataManager.h"
#include "narrative/records/flow/TurnData.h"
#include "narrative/records/map/CityTokenData.h"
#include "narrative/records/map/CountryTokenData.h"
#include "narrative/records/map/TokenStatusEffectData.h"
#include "narrative/scripting/ArticyLuaHelper.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/dialogue/DialogueValue.h"
#include "platform/scene/Description.h"
#include "ui/framework/looks/StoryPicture.h"
#include "ui/framework/panels/Panels.h"
#include "ui/hud/NotificationPanel.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/ShortestNumber.h"

#include <algorithm>

static const ComponentClass<TokenStatusEffects> registration;

namespace {

constexpr int completed = 100;

Ref<TokenStatusEffectData> FindEffect(const std::string& name) {
    Ref<TokenStatusEffectData> effect = ArticyDataManager::Find<TokenStatusEffectData>(name);
    if (!effect)
        Log::Error("Can't find token status effect with name: " + name);
    return effect;
}

// Where no map is to be seen.
Ref<TokenData> FindRecord(const std::string& name) {
    if (const Ref<CityTokenData> city = ArticyDataManager::Find<CityTokenData>(name))
        return city;
    return ArticyDataManager::Find<CountryTokenData>(name);
}

Ref<TokenData> FindToken(const std::string& name) {
    const Ref<TokenManager> map = Managers::Instance()->TokenManager();
    if (!map)
        return FindRecord(name);
    const Ref<Token> token = map->GetTokenByTokenDataNameInDatabase(name);
    if (!token) {
        Log::Error("Can't find token with name: " + name);
        return nullptr;
    }
    Ref<TokenData> data = token->GetTokenData();
    if (!data)
        Log::Error("Can't find token data with name: " + name);
    return data;
}

// Cities first.
std::vector<Ref<TokenData>> CitiesAndCountries() {
    std::vector<Ref<TokenData>> tokens;
    for (const Ref<CityTokenData>& city : ArticyDataManager::CityTokensData())
        tokens.emplace_back(city);
    for (const Ref<CountryTokenData>& country : ArticyDataManager::CountryTokensData())
        tokens.emplace_back(country);
    return tokens;
}

bool Carries(const TokenData& token, const std::string& effectName) {
    const std::vector<std::string>& names = token.TokenStatusEffects();
    return std::find(names.begin(), names.end(), effectName) != names.end();
}

void RunIfAny(const std::string& instruction) {
    if (!instruction.empty())
        ArticyLuaHelper::Run(instruction);
}

void RebuildProgressPanel() {
    if (const Ref<TokenProgressPanel> progress = Panels::Instance()->TokenProgressPanel())
        progress->Setup();
}

// A click leads to the token.
void Announce(const std::string& heading, const TokenData& token, const TokenStatusEffectData& effect) {
    const Ref<NotificationPanel> notifications = Panels::Instance()->NotificationPanel();
    if (!notifications)
        return;
    notifications->AddNotificationToQueue(
        {heading, token.Title(), StoryPicture::PathOf(effect.tokenStatusEffectProperties.imagePath),
         [notifications, name = token.nameInDatabase] { notifications->GoToTokenOpenInfoPanel(name); },
         true});
}

// The number of turns; 0 and less are refused.
int ReadTurns(float duration) {
    const int turns = static_cast<int>(duration);
    if (turns <= 0)
        Log::Info("Ending turn value needs to be larger than 0.");
    return turns;
}

int CurrentTurnNo() {
    return StoryFlow::Current()->GetCurrentTurn()->turnProperties.turnNo;
}

} // namespace

void TokenStatusEffects::Describe(Description<TokenStatusEffects>&) {}

void TokenStatusEffects::OnCreated() {
    using Effects = TokenStatusEffects;
    FunctionRegistry::Register(this, "AddTokenStatus", &Effects::AddTokenStatus,
                               {Means::Token, Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "RemoveTokenStatus", &Effects::RemoveTokenStatus,
                               {Means::Token, Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "UpdateProgress", &Effects::UpdateProgress,
                               {Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "AddTokenStatusAllCities", &Effects::AddTokenStatusAllCities,
                               {Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "RemoveTokenStatusAllCities", &Effects::RemoveTokenStatusAllCities,
                               {Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "IsStatusInToken", &Effects::IsStatusInToken,
                               {Means::Token, Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "ScheduleProgress", &Effects::ScheduleProgress,
                               {Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "DelayScheduledProgress", &Effects::DelayScheduledProgress,
                               {Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "AddTokenStatusImmediately", &Effects::AddTokenStatusImmediately,
                               {Means::Token, Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "RemoveTokenStatusImmediately", &Effects::RemoveTokenStatusImmediately,
                               {Means::Token, Means::Record("TokenStatusEffect")});
    FunctionRegistry::Register(this, "RemoveTokenStatusAllCitiesImmediately",
                               &Effects::RemoveTokenStatusAllCitiesImmediately,
                               {Means::Record("TokenStatusEffect")});
}

// --- coming and going

void TokenStatusEffects::Add(TokenData& token, TokenStatusEffectData& effect, bool isAnnounced) {
    if (token.CarriesStatusEffects()) {
        if (Carries(token, effect.nameInDatabase))
            return;
        RunIfAny(effect.tokenStatusEffectProperties.onAddStatusEffectInstruction);
        std::vector<std::string> names = token.TokenStatusEffects();
        names.push_back(effect.nameInDatabase);
        token.SetHasNewStatusEffect(true);
        token.SetTokenStatusEffects(names);
        if (isAnnounced) {
            effect.SetIsNotificationActive(true);
            if (effect.ProgressPercentage() == 0)
                Announce("Assignment Started", token, effect);
        }
    }
    RebuildProgressPanel();
}

void TokenStatusEffects::Remove(TokenData& token, const TokenStatusEffectData& effect) {
    if (Carries(token, effect.nameInDatabase)) {
        RunIfAny(effect.tokenStatusEffectProperties.onRemoveStatusEffectInstruction);
        std::vector<std::string> names = token.TokenStatusEffects();
        std::erase(names, effect.nameInDatabase);
        token.SetTokenStatusEffects(names);
    }
    RebuildProgressPanel();
}

void TokenStatusEffects::DropAssignments(TokenData& token) {
    std::vector<std::string> names = token.TokenStatusEffects();
    std::erase_if(names, [](const std::string& name) {
        const auto effect = ArticyDataManager::Find<TokenStatusEffectData>(name);
        return effect && effect->ProgressPercentage() >= 0;
    });
    token.SetTokenStatusEffects(names);
}

void TokenStatusEffects::AddTokenStatus(const std::string& tokenName, const std::string& tokenStatusName) {
    AtStoryFragmentEnd(&TokenStatusEffects::AddTokenStatusImmediately, tokenName, tokenStatusName);
}

void TokenStatusEffects::AddTokenStatusImmediately(const std::string& tokenName,
                                                   const std::string& tokenStatusName) {
    const Ref<TokenData> token = FindToken(tokenName);
    const Ref<TokenStatusEffectData> effect = token ? FindEffect(tokenStatusName) : nullptr;
    if (effect)
        Add(*token, *effect, true);
}

void TokenStatusEffects::AddTokenStatusAllCities(const std::string& tokenStatusName) {
    AtStoryFragmentEnd(&TokenStatusEffects::AddToAllCities, tokenStatusName);
}

void TokenStatusEffects::AddToAllCities(const std::string& tokenStatusName) {
    if (const Ref<TokenStatusEffectData> effect = FindEffect(tokenStatusName))
        for (const Ref<CityTokenData>& city : ArticyDataManager::CityTokensData())
            Add(*city, *effect, false);
}

void TokenStatusEffects::RemoveTokenStatus(const std::string& tokenName, const std::string& tokenStatusName) {
    AtStoryFragmentEnd(&TokenStatusEffects::RemoveTokenStatusImmediately, tokenName, tokenStatusName);
}

void TokenStatusEffects::RemoveTokenStatusImmediately(const std::string& tokenName,
                                                      const std::string& tokenStatusName) {
    const Ref<TokenData> token = FindToken(tokenName);
    const Ref<TokenStatusEffectData> effect = token ? FindEffect(tokenStatusName) : nullptr;
    if (effect)
        Remove(*token, *effect);
}

void TokenStatusEffects::RemoveTokenStatusAllCities(const std::string& tokenStatusName) {
    AtStoryFragmentEnd(&TokenStatusEffects::RemoveTokenStatusAllCitiesImmediately, tokenStatusName);
}

void TokenStatusEffects::RemoveTokenStatusAllCitiesImmediately(const std::string& tokenStatusName) {
    if (FindEffect(tokenStatusName))
        for (const Ref<CityTokenData>& city : ArticyDataManager::CityTokensData())
            RemoveTokenStatusImmediately(city->nameInDatabase, tokenStatusName);
}

bool TokenStatusEffects::IsStatusInToken(const std::string& tokenName, const std::string& tokenStatusName) {
    const Ref<TokenData> token = FindToken(tokenName);
    return token && Carries(*token, tokenStatusName);
}

void TokenStatusEffects::EvaluateConditionalStatusEffectGroups() {
    for (const Ref<TokenData>& token : CitiesAndCountries())
        ConditionalEffects::Evaluate(token->ConditionalStatusEffectGroups(),
                                     [&](const std::string& effectName, bool isOn) {
                                         const Ref<TokenStatusEffectData> effect = FindEffect(effectName);
                                         if (effect && isOn)
                                             Add(*token, *effect, false);
                                         else if (effect)
                                             Remove(*token, *effect);
                                     });
}

// --- progress

void TokenStatusEffects::SetProgress(TokenStatusEffectData& effect, int percentage) {
    if (percentage == effect.ProgressPercentage())
        return;
    effect.SetProgressPercentage(percentage);
    if (percentage >= completed)
        RunIfAny(effect.tokenStatusEffectProperties.onProgressCompletedInstruction);
    for (const Ref<TokenData>& token : CitiesAndCountries()) {
        if (!Carries(*token, effect.nameInDatabase))
            continue;
        effect.SetIsNotificationActive(true);
        if (effect.ProgressPercentage() >= completed)
            Announce("Assignment Completed", *token, effect);
    }
    RebuildProgressPanel();
}

void TokenStatusEffects::UpdateProgress(const std::string& tokenStatusName, float progressValue) {
    AtStoryFragmentEnd(&TokenStatusEffects::SetProgressNamed, tokenStatusName, progressValue);
}

void TokenStatusEffects::SetProgressNamed(const std::string& tokenStatusName, float progressValue) {
    if (!(progressValue >= 0.0f && progressValue <= 100.0f)) {
        Log::Info("Progress value needs to be in between 0 and 100. Progress value: " +
                  DialogueValue(ShortestNumber(progressValue)).AsText());
        return;
    }
    if (const Ref<TokenStatusEffectData> effect = FindEffect(tokenStatusName))
        SetProgress(*effect, static_cast<int>(progressValue));
}

void TokenStatusEffects::ScheduleProgress(const std::string& tokenStatusName, float duration) {
    const int turns = ReadTurns(duration);
    const Ref<TokenStatusEffectData> effect = turns > 0 ? FindEffect(tokenStatusName) : nullptr;
    if (!effect)
        return;
    effect->SetProgressPercentage(0);
    effect->SetStartingTurn(CurrentTurnNo());
    effect->SetEndingTurn(effect->StartingTurn() + turns);
}

void TokenStatusEffects::DelayScheduledProgress(const std::string& tokenStatusName, float delayDuration) {
    const int turns = ReadTurns(delayDuration);
    const Ref<TokenStatusEffectData> effect = turns > 0 ? FindEffect(tokenStatusName) : nullptr;
    if (effect)
        effect->SetEndingTurn(effect->EndingTurn() + turns);
}

void TokenStatusEffects::EvaluateScheduledProgresses() {
    for (const Ref<TokenStatusEffectData>& effect : ArticyDataManager::TokenStatusEffectsData()) {
        const bool isRunning = effect->ProgressPercentage() >= 0 && effect->ProgressPercentage() < completed;
        if (!isRunning || effect->StartingTurn() < 0 || effect->EndingTurn() < 0)
            continue;
        const int turns = effect->EndingTurn() - effect->StartingTurn();
        const int passed = CurrentTurnNo() - effect->StartingTurn();
        // One that has yet to begin stands at its beginning: less would end it for good.
        SetProgress(*effect, turns == 0 ? 0 : std::max(0, passed * completed / turns));
        if (effect->ProgressPercentage() >= completed)
            RemoveTokenStatusAllCitiesImmediately(effect->nameInDatabase);
    }
}
