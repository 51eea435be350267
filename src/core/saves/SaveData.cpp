#include "core/saves/SaveData.h"

#include "core/util/DateTimeFormats.h"
#include "platform/scene/Time.h"

SaveData::SaveData()
    : lastModified(DateTimeFormats::Format(Time::Local(), DateTimeFormats::SaveFileDateTimeFormat)) {}
