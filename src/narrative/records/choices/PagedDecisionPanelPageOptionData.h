#pragma once

#include "narrative/records/NarrativeRecord.h"

// An option on a page of a paged decision panel, whichever sort the page is.
class PagedDecisionPanelPageOptionData : public NarrativeRecord {};
