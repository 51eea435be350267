#pragma once

#include "narrative/records/NarrativeRecord.h"

#include <string>
#include <vector>

// What stands on the map and offers story fragments: a city, a country or an event.
class TokenData : public NarrativeRecord {
public:
    virtual const std::string& Title() const = 0;
    virtual const std::string& Subtitle() const = 0;
    virtual bool IsTokenEnabled() const = 0;
    virtual void SetIsTokenEnabled(bool isEnabled) = 0;

    // Names of what lies on it for a while: nothing ever does on an event.
    virtual bool CarriesStatusEffects() const { return false; }
    virtual const std::vector<std::string>& TokenStatusEffects() const { return none; }
    virtual void SetTokenStatusEffects(std::vector<std::string> /*names*/) {}
    virtual const std::vector<std::string>& ConditionalStatusEffectGroups() const { return none; }
    // One that came since the player last looked.
    virtual bool HasNewStatusEffect() const { return false; }
    virtual void SetHasNewStatusEffect(bool /*hasNew*/) {}

private:
    static inline const std::vector<std::string> none;
};
