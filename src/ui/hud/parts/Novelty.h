#pragma once

#include "platform/scene/Ref.h"

#include <algorithm>
#include <vector>

// Whether something that the player can see now waits to be looked at for the first time. All badges ask
// this:
//
//   badge->SetShowing(IsAnythingNew(ArticyDataManager::PoliciesData(), [&](const PolicyData& policy) {
//       return policy.overviewCategoryProperties.overviewCategory == category;
//   }));
template <typename Record, typename Filter>
bool IsAnythingNew(const std::vector<Ref<Record>>& records, const Filter& isCounted) {
    return std::any_of(records.begin(), records.end(), [&](const Ref<Record>& record) {
        if (!record->IsNotificationActive() || !isCounted(*record))
            return false;
        if constexpr (requires { record->IsEnabled(); })
            return record->IsEnabled();
        return true;
    });
}
