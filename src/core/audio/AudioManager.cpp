#include "core/audio/AudioManager.h"

#include "core/settings/SceneSettings.h"
#include "narrative/scripting/FunctionRegistry.h"
#include "platform/scene/Description.h"
#include "platform/scene/EnumName.h"
#include "util/AssetLoader.h"
#include "util/Log.h"
#include "util/Managers.h"
#include "util/SContentCreator.h"

#include <algorithm>
#include <random>
#include <utility>

static const ComponentClass<AudioManager> registration;
static const ManagerClass<AudioManager> slot;

void AudioManager::Describe(Description<AudioManager>& description) {
    using Self = AudioManager;
    description.Fields<&Self::musicAudioMixerGroup, &Self::sfxAudioMixerGroup, &Self::dspOffset,
                       &Self::dialogueSfxAudioSource, &Self::uiSfxAudioSource, &Self::tokenSfxAudioSource,
                       &Self::debounceTime, &Self::totalUnitAudioSources, &Self::templateAudioSource>();
}

void AudioManager::OnCreated() {
    using ByTwoNames = void (AudioManager::*)(std::string, std::string);
    using ByName = void (AudioManager::*)(std::string);
    FunctionRegistry::Register(this, "PlayLoopedMusic",
                               static_cast<ByTwoNames>(&AudioManager::PlayLoopedMusic),
                               {Means::File("Audio/Music/*.ogg"), Means::File("Audio/Music/*.ogg")});
    FunctionRegistry::Register(this, "PlayMusic", static_cast<ByName>(&AudioManager::PlayMusic),
                               {Means::File("Audio/Music/*.ogg")});
    FunctionRegistry::Register(this, "StopMusic", &AudioManager::StopMusic);
    FunctionRegistry::Register(this, "PlaySoundEffect", &AudioManager::PlaySoundEffect,
                               {Means::File("Audio/Dialogue SFX/*.wav")});
    FunctionRegistry::Register(this, "DontPlayMapMusic", &AudioManager::DontPlayMapMusic);
    FunctionRegistry::Register(this, "PlayCustomMapMusic", &AudioManager::PlayCustomMapMusic,
                               {Means::File("Audio/Map Music/*.ogg")});
    FunctionRegistry::Register(this, "DontPlayMapAmbience", &AudioManager::DontPlayMapAmbience);
    FunctionRegistry::Register(this, "PlayCustomMapAmbience", &AudioManager::PlayCustomMapAmbience,
                               {Means::File("Audio/Map Ambience/*.wav")});
    Audio::OnDeviceChanged().Add(this, &AudioManager::OnDeviceChanged);
}

void AudioManager::OnDestroyed() {
    for (const Ref<AudioClip>& clip : shortClips)
        AssetLoader::Release(clip);
}

// --- sources

TemplateAudioSource& AudioManager::CreateAudioSource(const Ref<AudioClip>& clip, AudioGroup audioMixerGroup,
                                                     bool isLooping) {
    TemplateAudioSource& source =
        SContentCreator::GetInstance(*templateAudioSource, Object(), instantiatedMusicSources);
    source.Setup(clip, audioMixerGroup, isLooping);
    source.Object().SetName("Playing track: " + clip->Name());
    return source;
}

void AudioManager::DestroyMusicAudioSource(const Ref<TemplateAudioSource>& instance) {
    SContentCreator::RemoveOrDestroyInstance(instance, Object(), instantiatedMusicSources, true);
}

void AudioManager::OnDeviceChanged() {
    for (const Ref<TemplateAudioSource>& source : std::vector(instantiatedMusicSources))
        if (source && source->GetAudioSource()->IsLooping() && !source->GetAudioSource()->IsWaiting())
            source->Play();
}

static Ref<AudioClip> LoadClip(const std::string& path, AssetLoader::FileExtension kind) {
    Ref<AudioClip> clip = AssetLoader::LoadAsset<AudioClip>(path, kind);
    if (!clip)
        Log::Error("Can't find audio file at path: " + path);
    return clip;
}

static void FadeOut(Ref<TemplateAudioSource>& source) {
    if (source)
        source->FadeOutAndDestroy();
    source = nullptr;
}

// --- music

bool AudioManager::IsPlayingMusic(const Ref<AudioClip>& clip) const {
    return std::ranges::any_of(currentMusicSources, [&clip](const Ref<TemplateAudioSource>& source) {
        return source && source->GetAudioSource()->IsPlaying() && source->GetAudioSource()->Clip() == clip;
    });
}

void AudioManager::PlayMusic(const Ref<AudioClip>& clip, bool isLooping) {
    if (!clip)
        return;
    if (IsPlayingMusic(clip))
        return AssetLoader::Release(clip);
    StopMusic();
    TemplateAudioSource& source = CreateAudioSource(clip, musicAudioMixerGroup, isLooping);
    source.Play();
    currentMusicSources.push_back(&source);
}

void AudioManager::PlayMusic(std::string trackName) {
    PlayMusic(LoadClip("Audio/Music/" + trackName, AssetLoader::FileExtension::OGG), true);
}

void AudioManager::PlayMusic(const AssetPath& reference, bool isLooping) {
    PlayMusic(AssetLoader::LoadAsset<AudioClip>(reference), isLooping);
}

void AudioManager::PlayLoopedMusic(const Ref<AudioClip>& introClip, const Ref<AudioClip>& loopClip) {
    if (!introClip || !loopClip) {
        if (const Ref<AudioClip>& found = introClip ? introClip : loopClip)
            AssetLoader::Release(found);
        return;
    }
    StopMusic();
    const double start = Audio::Clock() + dspOffset;
    TemplateAudioSource& intro = CreateAudioSource(introClip, musicAudioMixerGroup, false);
    TemplateAudioSource& loop = CreateAudioSource(loopClip, musicAudioMixerGroup, true);
    intro.PlayScheduled(start);
    loop.PlayScheduled(start + introClip->Length());
    currentMusicSources = {&intro, &loop};
}

void AudioManager::PlayLoopedMusic(std::string introTrackName, std::string loopTrackName) {
    const std::string introPath = "Audio/Music/" + introTrackName;
    const std::string loopPath = "Audio/Music/" + loopTrackName;
    const auto intro = AssetLoader::LoadAsset<AudioClip>(introPath, AssetLoader::FileExtension::OGG);
    const auto loop = AssetLoader::LoadAsset<AudioClip>(loopPath, AssetLoader::FileExtension::OGG);
    if (!intro || !loop)
        Log::Error("Can't find looped audio file with paths: " + introPath + ", " + loopPath);
    PlayLoopedMusic(intro, loop);
}

void AudioManager::PlayLoopedMusic(const AssetPath& introReference, const AssetPath& loopReference) {
    if (introReference.IsEmpty() || loopReference.IsEmpty())
        return;
    const auto intro = AssetLoader::LoadAsset<AudioClip>(introReference);
    const auto loop = AssetLoader::LoadAsset<AudioClip>(loopReference);
    if (!intro || !loop)
        Log::Error("Can't find looped audio file with references: " + introReference.path + ", " +
                   loopReference.path);
    PlayLoopedMusic(intro, loop);
}

void AudioManager::StopMusic() {
    for (Ref<TemplateAudioSource>& source : std::exchange(currentMusicSources, {}))
        FadeOut(source);
}

// --- the map

void AudioManager::PlayMapMusic() {
    if (!customMapMusicName.empty()) {
        const auto clip = LoadClip("Audio/Map Music/" + customMapMusicName, AssetLoader::FileExtension::OGG);
        if (clip)
            customMapMusicName.clear();
        PlayMusic(clip, true);
        return;
    }
    if (std::exchange(dontPlayMapMusic, false)) {
        StopMapMusic();
        return;
    }
    const Ref<SceneSettings> settings = Managers::Instance()->SceneSettings();
    std::vector<AssetPath> clips = settings ? settings->MapMusicAudioClips() : std::vector<AssetPath>();
    if (const AssetPath opening = std::exchange(mapMusicOpening, {}); !opening.IsEmpty())
        clips.insert(clips.begin(), opening);
    PlayRotation(&AudioManager::mapMusic, std::move(clips), musicAudioMixerGroup,
                 "No map audio clips assigned.");
}

void AudioManager::StopMapMusic() {
    StopRotation(mapMusic);
}

void AudioManager::PlayMapAmbience() {
    if (!customMapAmbienceName.empty()) {
        const auto clip =
            LoadClip("Audio/Map Ambience/" + customMapAmbienceName, AssetLoader::FileExtension::WAV);
        if (!clip)
            return;
        customMapAmbienceName.clear();
        StopSFX();
        currentSFXSource = &CreateAudioSource(clip, sfxAudioMixerGroup, true);
        currentSFXSource->Play();
        return;
    }
    if (std::exchange(dontPlayMapAmbience, false))
        return;
    const Ref<SceneSettings> settings = Managers::Instance()->SceneSettings();
    PlayRotation(&AudioManager::mapAmbience,
                 settings ? settings->MapAmbienceAudioClips() : std::vector<AssetPath>(), sfxAudioMixerGroup,
                 "No map ambience audio clips assigned.");
}

void AudioManager::StopMapAmbience() {
    StopRotation(mapAmbience);
}

void AudioManager::StopSFX() {
    FadeOut(currentSFXSource);
}

void AudioManager::PlayRotation(Rotation AudioManager::*rotation, std::vector<AssetPath> clips,
                                AudioGroup group, const char* messageWithout) {
    Rotation& playing = this->*rotation;
    if (clips.empty()) {
        Log::Error(messageWithout);
        return;
    }
    StopRotation(playing);
    playing.clips = std::move(clips);
    if (playing.clips.size() > 1) {
        playing.sequence = RunRotation(rotation, group);
        return;
    }
    if (const auto clip = AssetLoader::LoadAsset<AudioClip>(playing.clips.front())) {
        playing.current = &CreateAudioSource(clip, group, true);
        playing.current->Play();
    }
}

Sequence AudioManager::RunRotation(Rotation AudioManager::*rotation, AudioGroup group) {
    Rotation& playing = this->*rotation;
    while (!playing.clips.empty()) {
        const AssetPath next = playing.clips.front();
        const auto clip = AssetLoader::LoadAsset<AudioClip>(next);
        playing.clips.erase(playing.clips.begin());
        if (!clip)
            continue; // missing now, missing in the next round
        playing.clips.push_back(next);

        TemplateAudioSource& source = CreateAudioSource(clip, group, false);
        playing.current = &source;
        source.Play();
        co_await Seconds(clip->Length() - source.GetAnimationTime());
        FadeOut(playing.current);
    }
}

void AudioManager::StopRotation(Rotation& rotation) {
    rotation.sequence.Stop();
    FadeOut(rotation.current);
}

// --- single sounds

// They come again and again, so each stays loaded until the scene ends.
bool AudioManager::PlayShortClip(AudioSource& source, const std::string& path) {
    const Ref<AudioClip> clip = LoadClip(path, AssetLoader::FileExtension::WAV);
    if (!clip)
        return false;
    source.PlayOnce(clip);
    Keep(clip);
    return true;
}

void AudioManager::Keep(const Ref<AudioClip>& shortClip) {
    if (std::ranges::find(shortClips, shortClip) == shortClips.end())
        shortClips.push_back(shortClip);
    else
        AssetLoader::Release(shortClip);
}

void AudioManager::PlayUISFX(UISFXTrackName uiSFXTrackName) {
    if (isUiSfxEnabled && PlayShortClip(*uiSfxAudioSource, "Audio/UI SFX/" + EnumName(uiSFXTrackName)))
        BlockUISFX();
}

Sequence AudioManager::BlockUISFX() {
    isUiSfxEnabled = false;
    co_await Seconds(debounceTime);
    isUiSfxEnabled = true;
}

void AudioManager::PlayTokenSFX(const std::string& trackName) {
    PlayShortClip(*tokenSfxAudioSource, "Audio/Token SFX/" + trackName);
}

void AudioManager::PlayWarSFX(WarSFXTrackName trackName) {
    std::string name = EnumName(trackName);
    if (trackName == WarSFXTrackName::War_UnitMove || trackName == WarSFXTrackName::War_UnitMovePlayer) {
        static std::minstd_rand random{std::random_device{}()};
        std::uniform_int_distribution<int> variant(1, std::max(totalUnitAudioSources - 1, 1));
        name += std::to_string(variant(random));
    }
    PlayTokenSFX(name);
}

// A frame in which the first shot falls would wait for the disk.
void AudioManager::LoadWarSFX() {
    for (const std::string& path : Assets::List("loadable/Audio/Token SFX"))
        if (path.find("/War_") != std::string::npos)
            if (const Ref<AudioClip> clip = AssetLoader::LoadAsset<AudioClip>(AssetPath{path}))
                Keep(clip);
}

void AudioManager::PlaySoundEffect(std::string trackName) {
    PlayShortClip(*dialogueSfxAudioSource, "Audio/Dialogue SFX/" + trackName);
}
