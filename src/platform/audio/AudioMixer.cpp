#include "platform/audio/AudioMixer.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <utility>

VoiceId AudioMixer::Play(VoiceOrder order) {
    Collect();
    for (std::size_t i = 0; i < voices.size(); ++i) {
        Voice& voice = voices[i];
        if (voice.state.load(std::memory_order_acquire) != State::Free)
            continue;
        voice.volume = order.volume;
        voice.order = std::move(order);
        voice.position = 0.0;
        voice.gain = -1.0f;
        ++voice.sound;
        voice.state.store(State::Playing, std::memory_order_release);
        return {static_cast<int>(i), voice.sound};
    }
    return {};
}

AudioMixer::Voice* AudioMixer::Find(VoiceId id) {
    if (id.voice < 0)
        return nullptr;
    Voice& voice = voices[static_cast<std::size_t>(id.voice)];
    return voice.sound == id.sound ? &voice : nullptr;
}

void AudioMixer::Stop(VoiceId id) {
    State playing = State::Playing;
    if (Voice* voice = Find(id))
        voice->state.compare_exchange_strong(playing, State::Stopping);
}

bool AudioMixer::IsPlaying(VoiceId id) const {
    const Voice* voice = Find(id);
    return voice && voice->state.load(std::memory_order_acquire) == State::Playing;
}

void AudioMixer::SetVolume(VoiceId id, float volume) {
    if (Voice* voice = Find(id))
        voice->volume = volume;
}

void AudioMixer::SetGain(AudioGroup group, float gain) {
    gains[static_cast<std::size_t>(group)] = gain;
}

void AudioMixer::Collect() {
    for (Voice& voice : voices) {
        if (voice.state.load(std::memory_order_acquire) != State::Finished)
            continue;
        voice.order.clip = nullptr;
        voice.state.store(State::Free, std::memory_order_release);
    }
}

void AudioMixer::WaitUntilUnpacked() const {
    for (const Voice& voice : voices)
        if (voice.state.load(std::memory_order_acquire) == State::Playing)
            voice.order.clip->WaitUntilUnpacked(static_cast<std::int64_t>(voice.position));
}

void AudioMixer::Reset() {
    for (Voice& voice : voices)
        if (voice.state != State::Free)
            voice.state = State::Finished;
    Collect();
    samplesMixed = 0;
}

void AudioMixer::Mix(float* output, int sampleCount) {
    std::fill_n(output, sampleCount * Audio::channels, 0.0f);
    const std::int64_t now = samplesMixed.load(std::memory_order_relaxed);
    for (Voice& voice : voices) {
        const State state = voice.state.load(std::memory_order_acquire);
        if (state == State::Playing || state == State::Stopping)
            MixVoice(voice, now, output, sampleCount);
    }
    for (int i = 0; i < sampleCount * Audio::channels; ++i)
        output[i] = std::clamp(output[i], -1.0f, 1.0f);
    samplesMixed.store(now + sampleCount, std::memory_order_release);
}

float AudioMixer::GainOf(const Voice& voice) const {
    const float master = gains[static_cast<std::size_t>(AudioGroup::Master)];
    if (voice.order.group == AudioGroup::Master)
        return voice.volume * master;
    return voice.volume * master * gains[static_cast<std::size_t>(voice.order.group)];
}

void AudioMixer::MixVoice(Voice& voice, std::int64_t now, float* output, int sampleCount) {
    const bool isStopping = voice.state.load(std::memory_order_relaxed) == State::Stopping;
    const std::int64_t wait = std::max<std::int64_t>(voice.order.startsAt - now, 0);
    if (wait >= sampleCount) {
        if (isStopping)
            voice.state.store(State::Finished, std::memory_order_release);
        return;
    }

    // A volume changes over the whole stretch: a sudden step would be heard as a click.
    const float goal = isStopping ? 0.0f : GainOf(voice);
    float gain = voice.gain < 0.0f ? goal : voice.gain;
    const float gainStep = (goal - gain) / static_cast<float>(sampleCount - wait);

    // The voice's clip is read by address: counting references is the other thread's business.
    const AudioClip& clip = *voice.order.clip.Get();
    const double step = static_cast<double>(clip.SampleRate()) / Audio::sampleRate;
    const auto length = static_cast<double>(clip.SampleCount());
    const int right = clip.Channels() - 1;
    clip.NotePlace(static_cast<std::int64_t>(voice.position));
    for (std::int64_t i = wait; i < sampleCount; ++i) {
        const auto index = static_cast<std::int64_t>(voice.position);
        const auto part = static_cast<float>(voice.position - static_cast<double>(index));
        const std::int64_t next = index + 1 < clip.SampleCount() ? index + 1
                                  : voice.order.isLooping        ? 0
                                                                 : index;
        if (!clip.IsUnpacked(index) || !clip.IsUnpacked(next))
            break; // not there yet: it goes on with the next stretch
        // Less exact than std::lerp, and several times as fast.
        const auto between = [&](int channel) {
            const float before = clip.Sample(index, channel);
            return before + (clip.Sample(next, channel) - before) * part;
        };
        output[2 * i] += gain * between(0);
        output[2 * i + 1] += gain * between(right);
        gain += gainStep;

        voice.position += step;
        if (voice.position < length)
            continue;
        if (!voice.order.isLooping) {
            voice.state.store(State::Finished, std::memory_order_release);
            return;
        }
        voice.position -= length;
    }
    voice.gain = goal;
    if (isStopping)
        voice.state.store(State::Finished, std::memory_order_release);
}

void AudioMixer::Skip(std::int64_t sampleCount) {
    const std::int64_t now = samplesMixed.load(std::memory_order_relaxed);
    for (Voice& voice : voices) {
        const State state = voice.state.load(std::memory_order_acquire);
        if (state == State::Playing || state == State::Stopping)
            SkipVoice(voice, now, sampleCount);
    }
    samplesMixed.store(now + sampleCount, std::memory_order_release);
}

void AudioMixer::SkipVoice(Voice& voice, std::int64_t now, std::int64_t sampleCount) {
    const AudioClip& clip = *voice.order.clip.Get();
    const auto length = static_cast<double>(clip.SampleCount());
    const std::int64_t wait = std::max<std::int64_t>(voice.order.startsAt - now, 0);
    const auto played = static_cast<double>(std::max<std::int64_t>(sampleCount - wait, 0));
    voice.position += played * clip.SampleRate() / Audio::sampleRate;
    const bool isStopping = voice.state.load(std::memory_order_relaxed) == State::Stopping;
    if (isStopping || (voice.position >= length && !voice.order.isLooping))
        voice.state.store(State::Finished, std::memory_order_release);
    else
        voice.position = std::fmod(voice.position, length);
}
