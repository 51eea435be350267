#pragma once

#include "platform/audio/Audio.h"
#include "platform/audio/AudioClip.h"
#include "platform/scene/Component.h"

#include <vector>

// One sound that a source has given to the mixer.
struct VoiceId {
    int voice = -1; // none
    unsigned sound = 0;
};

// A place in the scene that plays sounds: one of its own, which can loop and be stopped, and any number of
// short ones over it. They end when it is switched off.
class AudioSource : public Component {
public:
    static void Describe(Description<AudioSource>& description);

    void SetClip(Ref<AudioClip> newClip) { clip = std::move(newClip); }
    const Ref<AudioClip>& Clip() const { return clip; }
    void SetGroup(AudioGroup newGroup) { group = newGroup; }
    AudioGroup Group() const { return group; }
    void SetLooping(bool newIsLooping) { isLooping = newIsLooping; }
    bool IsLooping() const { return isLooping; }
    void SetVolume(float newVolume); // 0 to 1, also of what is playing
    float Volume() const { return volume; }

    // From its start, in place of what the source was playing.
    void Play();
    // Begins with that very sample of the audio clock.
    void PlayAt(double audioSeconds);
    void PlayOnce(const Ref<AudioClip>& sound);
    void Stop();
    // Also while it waits for its time; short sounds don't count.
    bool IsPlaying() const;
    bool IsWaiting() const { return IsPlaying() && startsAt > Audio::Clock(); }

protected:
    void OnSwitchedOff() override { Stop(); }
    void OnDestroyed() override { Stop(); }

private:
    VoiceId Start(const Ref<AudioClip>& sound, bool loops, double audioSeconds) const;

    Ref<AudioClip> clip;
    AudioGroup group = AudioGroup::Master;
    float volume = 1.0f;
    bool isLooping = false;
    VoiceId voice;
    double startsAt = 0.0;
    std::vector<VoiceId> shortVoices;
};
