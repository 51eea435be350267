#pragma once

#include "narrative/records/NarrativeRecord.h"

// A page of a paged decision panel, whichever sort it is.
class PagedDecisionPanelPageData : public NarrativeRecord {};
