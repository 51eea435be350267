#pragma once

#include "narrative/records/NarrativeRecord.h"

// What stands on the map and offers story fragments: a city, a country or an event.
class TokenData : public NarrativeRecord {};
