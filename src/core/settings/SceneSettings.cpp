#include "core/settings/SceneSettings.h"

#include "platform/scene/Description.h"
#include "util/Managers.h"

static const ComponentClass<SceneSettings> registration("SceneSettings");
static const ManagerClass<SceneSettings> slot;

void SceneSettings::Describe(Description<SceneSettings>& description) {
    description.Field("mainThemeAudioClip", &SceneSettings::mainThemeAudioClip)
        .Field("mapAmbienceAudioClips", &SceneSettings::mapAmbienceAudioClips)
        .Field("mapMusicAudioClips", &SceneSettings::mapMusicAudioClips)
        .Field("prologueIntroAudioClip", &SceneSettings::prologueIntroAudioClip)
        .Field("prologueLoopAudioClip", &SceneSettings::prologueLoopAudioClip);
}
