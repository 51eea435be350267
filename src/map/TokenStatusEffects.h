#pragma once

#include "platform/scene/Component.h"

#include <string>

class TokenData;
class TokenStatusEffectData;

// What lies on cities and countries for a while, such as a strike or a railway being built, and how the
// story's scripts change it.
//
// An effect with a progress is an assignment: it goes from 0 to 100, by script or turn by turn. What the
// player would see change waits for the end of the story fragment.
class TokenStatusEffects : public Component {
public:
    static void Describe(Description<TokenStatusEffects>& description);

    static void EvaluateConditionalStatusEffectGroups();
    // At a turn's change: what is scheduled moves on.
    static void EvaluateScheduledProgresses();

    // Takes off what has a progress, running or finished. No instruction runs.
    static void DropAssignments(TokenData& token);

    // Script functions. All names are those of records.
    static void AddTokenStatus(const std::string& tokenName, const std::string& tokenStatusName);
    static void AddTokenStatusImmediately(const std::string& tokenName, const std::string& tokenStatusName);
    static void AddTokenStatusAllCities(const std::string& tokenStatusName);
    static void RemoveTokenStatus(const std::string& tokenName, const std::string& tokenStatusName);
    static void RemoveTokenStatusImmediately(const std::string& tokenName,
                                             const std::string& tokenStatusName);
    static void RemoveTokenStatusAllCities(const std::string& tokenStatusName);
    static void RemoveTokenStatusAllCitiesImmediately(const std::string& tokenStatusName);
    static bool IsStatusInToken(const std::string& tokenName, const std::string& tokenStatusName);
    static void UpdateProgress(const std::string& tokenStatusName, float progressValue);
    static void ScheduleProgress(const std::string& tokenStatusName, float duration);
    static void DelayScheduledProgress(const std::string& tokenStatusName, float delayDuration);

protected:
    void OnCreated() override;

private:
    static void AddToAllCities(const std::string& tokenStatusName);
    static void SetProgressNamed(const std::string& tokenStatusName, float progressValue);
    static void Add(TokenData& token, TokenStatusEffectData& effect, bool isAnnounced);
    static void Remove(TokenData& token, const TokenStatusEffectData& effect);
    static void SetProgress(TokenStatusEffectData& effect, int percentage);
};
