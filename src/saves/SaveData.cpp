#include "saves/SaveData.h"

#include "platform/device/Device.h"
#include "platform/scene/Texts.h"
#include "platform/scene/Time.h"
#include "util/DateTimeFormats.h"

#include <utility>

static std::vector<int> NumbersIn(std::string_view version) {
    std::vector<int> numbers;
    for (const std::string_view part : Split(version, '.'))
        numbers.push_back(ParseNumber<int>(part).value_or(0));
    return numbers;
}

void SaveData::TakePresentTime() {
    lastModified = DateTimeFormats::Format(Time::Local(), DateTimeFormats::SaveFileDateTimeFormat);
}

SaveData SaveData::ToPlay() const {
    SaveData record = *this;
    record.saveFileType = SaveFileType::Active;
    record.sceneBuildIndex = SceneToPlay();
    return record;
}

bool SaveData::IsOfNewerVersion() const {
    return NumbersIn(version) > NumbersIn(Device::ApplicationVersion());
}

void SaveData::AddEntityUpdate(EntityUpdate update) {
    std::erase_if(entityUpdates, [&update](const EntityUpdate& earlier) {
        return earlier.nameInDatabase == update.nameInDatabase && earlier.fieldName == update.fieldName;
    });
    entityUpdates.push_back(std::move(update));
}
