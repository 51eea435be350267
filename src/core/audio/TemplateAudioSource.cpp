#include "core/audio/TemplateAudioSource.h"

#include "core/audio/AudioManager.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneObject.h"
#include "util/AssetLoader.h"

#include <utility>

static const ComponentClass<TemplateAudioSource> registration;

void TemplateAudioSource::Describe(Description<TemplateAudioSource>& description) {
    description.Fields<&TemplateAudioSource::audioSource, &TemplateAudioSource::animationSettings>();
}

void TemplateAudioSource::Setup(Ref<AudioClip> newClip, AudioGroup audioMixerGroup, bool isLooping) {
    clip = std::move(newClip);
    audioSource->SetGroup(audioMixerGroup);
    audioSource->SetClip(clip);
    audioSource->SetLooping(isLooping);
}

void TemplateAudioSource::Play() {
    if (isLeaving)
        return;
    Mute();
    audioSource->Play();
    FadeTo(1.0f, nullptr);
}

void TemplateAudioSource::PlayScheduled(double time) {
    audioSource->PlayAt(time);
}

void TemplateAudioSource::PlayAudioClipImmediately() {
    Unmute();
    audioSource->Play();
}

void TemplateAudioSource::FadeOut() {
    if (!isLeaving)
        FadeTo(0.0f, &TemplateAudioSource::StopPlaying);
}

void TemplateAudioSource::FadeOutAndDestroy() {
    if (!isLeaving)
        FadeTo(0.0f, &TemplateAudioSource::StopImmediatelyAndDestroy);
    isLeaving = true;
}

void TemplateAudioSource::FadeTo(float volume, void (TemplateAudioSource::*then)()) {
    fade.Stop(); // with what it would have done at its end
    fade = Tween::Volume(audioSource, volume, animationSettings);
    if (then)
        fade.Then(this, then);
}

void TemplateAudioSource::StopPlaying() {
    audioSource->Stop();
}

void TemplateAudioSource::StopImmediatelyAndDestroy() {
    audioSource->Stop();
    if (AudioManager* manager = Object().GetInParents<AudioManager>())
        manager->DestroyMusicAudioSource(this);
}

void TemplateAudioSource::OnDestroyed() {
    if (clip)
        AssetLoader::Release(clip);
    clip = nullptr;
}

void TemplateAudioSource::Mute() {
    audioSource->SetVolume(0.0f);
}

void TemplateAudioSource::Unmute() {
    audioSource->SetVolume(1.0f);
}
