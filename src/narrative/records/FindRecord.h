#pragma once

#include "platform/scene/Ref.h"

#include <string_view>
#include <vector>

// The first record of that name, or none.
template <typename Record>
Ref<Record> FindRecord(const std::vector<Ref<Record>>& records, std::string_view nameInDatabase) {
    for (const Ref<Record>& record : records)
        if (record->nameInDatabase == nameInDatabase)
            return record;
    return nullptr;
}
