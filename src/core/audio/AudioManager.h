#pragma once

#include "core/audio/TemplateAudioSource.h"
#include "platform/scene/FieldSource.h"
#include "platform/scene/Sequence.h"

#include <string>
#include <vector>

// Plays every sound of the game: music, the music and ambience of the map, and short sounds.
//
// Files are asked for by name and lie under "Audio/" in the loadable assets. A missing one is logged, and
// nothing plays.
class AudioManager : public Component {
public:
    // Also the names of the files.
    enum class UISFXTrackName {
        Click = 0,
        Hover = 1,
        News_Open = 2,
        News_Scroll = 3,
        Notification = 4,
        Report_Open = 5,
        Token_Open = 6,
        Signature = 7,
        Timeline = 8,
        SplashScreen = 9
    };
    enum class WarSFXTrackName {
        War_UnitMove = 0,
        War_UnitMovePlayer = 1,
        War_FriendlyUnitDestroyed = 2,
        War_EnemyUnitDestroyed = 3,
        War_FriendlyUnitTakeTerritory = 4,
        War_EnemyUnitTakeTerritory = 5,
        War_UnitPlacement = 6,
        War_UnitAttack = 7,
        War_BeginOperation = 8,
        War_UnitBomb = 9,
        War_UnitSwap = 10,
        War_UnitStrike = 11,
        War_UnitSupport = 12,
        War_UnitFortify = 13
    };

    static void Describe(Description<AudioManager>& description);

    // Music replaces the music before it, and plays on if it is the same. A name plays in a loop.
    void PlayMusic(std::string trackName);
    void PlayMusic(const AssetPath& reference, bool isLooping);
    // The loop follows its intro without a gap.
    void PlayLoopedMusic(std::string introTrackName, std::string loopTrackName);
    void PlayLoopedMusic(const AssetPath& introReference, const AssetPath& loopReference);
    void PlayLoopedMusic(const Ref<AudioClip>& introClip, const Ref<AudioClip>& loopClip);
    void StopMusic();

    // The scene's own pieces in turn, unless a custom one or silence was asked for before.
    void PlayMapMusic();
    void StopMapMusic();
    void PlayMapAmbience();
    void StopMapAmbience();
    // The custom ambience.
    void StopSFX();

    // They hold for the next start of the map's music or ambience.
    void BeginMapMusicWith(AssetPath piece) { mapMusicOpening = std::move(piece); }
    void DontPlayMapMusic() { dontPlayMapMusic = true; }
    void DontPlayMapAmbience() { dontPlayMapAmbience = true; }
    void PlayCustomMapMusic(std::string trackName) { customMapMusicName = std::move(trackName); }
    void PlayCustomMapAmbience(std::string trackName) { customMapAmbienceName = std::move(trackName); }

    // Another one within a moment stays silent: controls chatter.
    void PlayUISFX(UISFXTrackName uiSFXTrackName);
    void PlayWarSFX(WarSFXTrackName trackName);
    void LoadWarSFX(); // in advance
    void PlayTokenSFX(const std::string& trackName);
    void PlaySoundEffect(std::string trackName); // of a dialogue

    void DestroyMusicAudioSource(const Ref<TemplateAudioSource>& instance);

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    // The map's music, or its ambience: pieces that follow one another for ever.
    struct Rotation {
        std::vector<AssetPath> clips; // the next one first
        Ref<TemplateAudioSource> current;
        Sequence sequence;
    };

    TemplateAudioSource& CreateAudioSource(const Ref<AudioClip>& clip, AudioGroup audioMixerGroup,
                                           bool isLooping);
    bool IsPlayingMusic(const Ref<AudioClip>& clip) const;
    void PlayMusic(const Ref<AudioClip>& clip, bool isLooping);
    void PlayRotation(Rotation AudioManager::*rotation, std::vector<AssetPath> clips, AudioGroup group,
                      const char* messageWithout);
    void StopRotation(Rotation& rotation);
    Sequence RunRotation(Rotation AudioManager::*rotation, AudioGroup group);
    void Keep(const Ref<AudioClip>& shortClip);
    bool PlayShortClip(AudioSource& source, const std::string& path);
    Sequence BlockUISFX();
    void OnDeviceChanged();

    AudioGroup musicAudioMixerGroup = AudioGroup::Music;
    AudioGroup sfxAudioMixerGroup = AudioGroup::SoundEffects;
    float dspOffset = 1.0f; // lead time of a scheduled intro
    Ref<AudioSource> dialogueSfxAudioSource;
    Ref<AudioSource> uiSfxAudioSource;
    Ref<AudioSource> tokenSfxAudioSource;
    float debounceTime = 0.1f;
    int totalUnitAudioSources = 3;
    Ref<TemplateAudioSource> templateAudioSource;

    std::vector<Ref<TemplateAudioSource>> instantiatedMusicSources;
    std::vector<Ref<TemplateAudioSource>> currentMusicSources;
    std::vector<Ref<AudioClip>> shortClips;
    Ref<TemplateAudioSource> currentSFXSource;
    Rotation mapMusic;
    Rotation mapAmbience;
    AssetPath mapMusicOpening;
    bool dontPlayMapMusic = false;
    bool dontPlayMapAmbience = false;
    bool isUiSfxEnabled = true;
    std::string customMapMusicName;
    std::string customMapAmbienceName;
};
