#include "core/saves/SaveData.h"

#include "core/util/DateTimeFormats.h"

SaveData::SaveData()
    : lastModified(DateTimeFormats::Format(Time::Local(), DateTimeFormats::SaveFileDateTimeFormat)) {}
