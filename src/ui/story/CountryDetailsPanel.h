#pragma once

#include "platform/scene/Component.h"

// Tells about the country.
class CountryDetailsPanel : public Component {
public:
    virtual void EvaluateCountryDetailsConditionalStatusEffects() = 0;
};
