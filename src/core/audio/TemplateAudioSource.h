#pragma once

#include "platform/audio/AudioSource.h"
#include "platform/tween/AnimationSettings.h"
#include "platform/tween/Tween.h"

// One playing sound with its fades. The audio manager copies it from a template and never uses it twice.
class TemplateAudioSource : public Component {
public:
    static void Describe(Description<TemplateAudioSource>& description);

    // Takes over one load of the clip, which it releases at its end.
    void Setup(Ref<AudioClip> newClip, AudioGroup audioMixerGroup, bool isLooping);

    void Play(); // from silence, over the fade's duration
    // At an exact second of the audio clock, without a fade.
    void PlayScheduled(double time);
    void PlayAudioClipImmediately();

    void FadeOut();
    void FadeOutAndDestroy();
    void StopImmediatelyAndDestroy();
    void Mute();
    void Unmute();

    float GetAnimationTime() const { return animationSettings.duration; }
    const Ref<AudioSource>& GetAudioSource() const { return audioSource; }

protected:
    void OnDestroyed() override;

private:
    void FadeTo(float volume, void (TemplateAudioSource::*then)());
    void StopPlaying();

    Ref<AudioSource> audioSource;
    AnimationSettings animationSettings;
    Ref<AudioClip> clip;
    Tween fade;
    bool isLeaving = false; // what fades out for good is not brought back
};
