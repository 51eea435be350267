#include "core/settings/SceneSettings.h"

#include "platform/scene/Description.h"
#include "util/Managers.h"

static const ComponentClass<SceneSettings> registration;
static const ManagerClass<SceneSettings> slot;

void SceneSettings::Describe(Description<SceneSettings>& description) {
    using Self = SceneSettings;
    description.Fields<&Self::mainThemeAudioClip, &Self::mapAmbienceAudioClips, &Self::mapMusicAudioClips,
                       &Self::prologueIntroAudioClip, &Self::prologueLoopAudioClip>();
}
