#pragma once

#include "platform/scene/Event.h"

#include <vector>

// The channel that a source plays on. Master is above the other two.
enum class AudioGroup { Master, Music, SoundEffects };

class AudioMixer;

// The way out to the speakers. Until a device is opened, and when the last one is lost, a silent one plays on
// by the game's clock.
class Audio {
public:
    static constexpr int sampleRate = 44100;
    static constexpr int channels = 2;

    static bool Open();
    static void Close();

    // Seconds of sound that went out so far. Sources can start at an exact one.
    static double Clock();

    static void SetDecibels(AudioGroup group, float decibels); // -80 is silence
    static float Decibels(AudioGroup group);

    // The sound now comes out of another device.
    static Event<>& OnDeviceChanged();

    static void Update(); // called by the frame loop
    // Tests hear here what the silent device plays from now on; none ends it.
    static void Record(std::vector<float>* samples);
    static void Reset();

private:
    friend class AudioSource;
    static AudioMixer& Mixer();
};
