#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FieldSource.h"

#include <vector>

// What a story pack's scene brings for the systems that are the same in all of them.
class SceneSettings : public Component {
public:
    static void Describe(Description<SceneSettings>& description);

    const AssetPath& MainThemeAudioClip() const { return mainThemeAudioClip; }
    const std::vector<AssetPath>& MapAmbienceAudioClips() const { return mapAmbienceAudioClips; }
    const std::vector<AssetPath>& MapMusicAudioClips() const { return mapMusicAudioClips; }
    const AssetPath& PrologueIntroAudioClip() const { return prologueIntroAudioClip; }
    const AssetPath& PrologueLoopAudioClip() const { return prologueLoopAudioClip; }

private:
    AssetPath mainThemeAudioClip;
    std::vector<AssetPath> mapAmbienceAudioClips;
    std::vector<AssetPath> mapMusicAudioClips;
    AssetPath prologueIntroAudioClip;
    AssetPath prologueLoopAudioClip;
};
