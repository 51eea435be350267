#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

#include <vector>

class MapConfiguration;

// What a story pack's scene brings for the systems that are the same in all of them.
class SceneSettings : public Component {
public:
    static void Describe(Description<SceneSettings>& description);

    const std::vector<Ref<MapConfiguration>>& MapConfigurations() const { return mapConfigurations; }
    const AssetPath& MainThemeAudioClip() const { return mainThemeAudioClip; }
    const std::vector<AssetPath>& MapAmbienceAudioClips() const { return mapAmbienceAudioClips; }
    const std::vector<AssetPath>& MapMusicAudioClips() const { return mapMusicAudioClips; }
    const AssetPath& PrologueIntroAudioClip() const { return prologueIntroAudioClip; }
    const AssetPath& PrologueLoopAudioClip() const { return prologueLoopAudioClip; }

private:
    std::vector<Ref<MapConfiguration>> mapConfigurations;
    AssetPath mainThemeAudioClip;
    std::vector<AssetPath> mapAmbienceAudioClips;
    std::vector<AssetPath> mapMusicAudioClips;
    AssetPath prologueIntroAudioClip;
    AssetPath prologueLoopAudioClip;
};
