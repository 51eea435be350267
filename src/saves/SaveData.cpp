#include "saves/SaveData.h"

#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"

#include <utility>

SaveData::SaveData()
    : lastModified(DateTimeFormats::Format(Time::Local(), DateTimeFormats::SaveFileDateTimeFormat)) {}

void SaveData::AddEntityUpdate(EntityUpdate update) {
    std::erase_if(entityUpdates, [&update](const EntityUpdate& earlier) {
        return earlier.nameInDatabase == update.nameInDatabase && earlier.fieldName == update.fieldName;
    });
    entityUpdates.push_back(std::move(update));
}
