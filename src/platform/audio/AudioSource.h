#pragma once

#include "platform/audio/Audio.h"
#include "platform/audio/AudioClip.h"
#include "platform/scene/Component.h"

#include <vector>

// A place in the scene that plays sounds: one of its own, which can loop and be stopped, and any number of
// short ones over it. They end with it.
class AudioSource : public Component {
public:
    static void Describe(Description<AudioSource>& description);

    void SetClip(Ref<AudioClip> newClip);
    const Ref<AudioClip>& Clip() const { return clip; }
    void SetGroup(AudioGroup newGroup) { group = newGroup; }
    AudioGroup Group() const { return group; }
    void SetLooping(bool newIsLooping) { isLooping = newIsLooping; }
    bool IsLooping() const { return isLooping; }
    void SetVolume(float newVolume); // 0 to 1
    float Volume() const { return volume; }

    // From its start, in place of what the source was playing.
    void Play();
    // On the sample of that second of the audio clock.
    void PlayAt(double audioSeconds);
    void PlayOnce(const Ref<AudioClip>& sound);
    void Stop();
    // Also while it waits for its time.
    bool IsPlaying() const;

protected:
    void OnDestroyed() override;

private:
    Ref<AudioClip> clip;
    AudioGroup group = AudioGroup::Master;
    float volume = 1.0f;
    bool isLooping = false;
    int voice = -1;
    std::vector<int> shortVoices;
};
