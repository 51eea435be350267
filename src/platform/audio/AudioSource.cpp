#include "platform/audio/AudioSource.h"

#include "platform/audio/AudioMixer.h"
#include "platform/scene/Console.h"
#include "platform/scene/Description.h"

#include <cmath>
#include <utility>

static const ComponentClass<AudioSource> registration;

void AudioSource::Describe(Description<AudioSource>& description) {
    using Self = AudioSource;
    description.Fields<&Self::group>()
        .Property("volume", &Self::Volume, &Self::SetVolume)
        .Fields<&Self::isLooping>()
        .Operations<&Self::Play, &Self::Stop>();
}

void AudioSource::SetVolume(float newVolume) {
    volume = newVolume;
    Audio::Mixer().SetVolume(voice, volume);
    for (const VoiceId id : shortVoices)
        Audio::Mixer().SetVolume(id, volume);
}

void AudioSource::Play() {
    PlayAt(0.0);
}

void AudioSource::PlayAt(double audioSeconds) {
    Audio::Mixer().Stop(voice);
    voice = Start(clip, isLooping, audioSeconds);
    startsAt = audioSeconds;
}

void AudioSource::PlayOnce(const Ref<AudioClip>& sound) {
    std::erase_if(shortVoices, [](VoiceId id) { return !Audio::Mixer().IsPlaying(id); });
    shortVoices.push_back(Start(sound, false, 0.0));
}

VoiceId AudioSource::Start(const Ref<AudioClip>& sound, bool loops, double audioSeconds) const {
    if (!sound)
        return {};
    const VoiceId id = Audio::Mixer().Play(
        {sound, group, volume, loops, std::llround(audioSeconds * static_cast<double>(Audio::sampleRate))});
    if (id.voice < 0)
        Console::Warning("Too many sounds at once: " + sound->Name() + " is left out");
    return id;
}

void AudioSource::Stop() {
    Audio::Mixer().Stop(voice);
    for (const VoiceId id : std::exchange(shortVoices, {}))
        Audio::Mixer().Stop(id);
}

bool AudioSource::IsPlaying() const {
    return Audio::Mixer().IsPlaying(voice);
}
