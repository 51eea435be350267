#pragma once

#include "platform/scene/Ref.h"

#include <algorithm>
#include <vector>

// The place after the latest of those that have one already. The first is 0.
template <typename Record, typename IsCounted>
int NextIndex(const std::vector<Ref<Record>>& records, IsCounted isCounted) {
    int latest = -1; // also that of records without a place
    for (const Ref<Record>& record : records)
        if (isCounted(*record))
            latest = std::max(latest, record->Index());
    return latest + 1;
}
