#pragma once

#include "narrative/records/NarrativeRecord.h"

// A page of the connections panel, or the panel itself.
class ConnectionsPanelPageData : public NarrativeRecord {};
