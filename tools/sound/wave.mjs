// Sound as lists of samples, one list a channel: reading, writing, levelling.
import fs from 'node:fs';

export const rate = 44100;

// Reads two channels of floating-point samples, as the synthesiser writes them.
export function readWave(file) {
    const data = fs.readFileSync(file);
    let at = 12;
    while (data.toString('latin1', at, at + 4) !== 'data') at += 8 + data.readUInt32LE(at + 4);
    const size = Math.min(data.readUInt32LE(at + 4), data.length - at - 8);
    const samples = new Float32Array(new Uint8Array(data.subarray(at + 8, at + 8 + size - size % 8)).buffer);
    return [0, 1].map((channel) => {
        const result = new Float32Array(samples.length / 2);
        for (let i = 0; i < result.length; ++i) result[i] = samples[i * 2 + channel];
        return result;
    });
}

export function writeWave(file, channels) {
    const [count, width] = [channels[0].length, channels.length * 2];
    const data = Buffer.alloc(44 + count * width);
    data.write('RIFF', 0);
    data.writeUInt32LE(36 + count * width, 4);
    data.write('WAVEfmt ', 8);
    data.writeUInt32LE(16, 16);
    data.writeUInt16LE(1, 20);
    data.writeUInt16LE(channels.length, 22);
    data.writeUInt32LE(rate, 24);
    data.writeUInt32LE(rate * width, 28);
    data.writeUInt16LE(width, 32);
    data.writeUInt16LE(16, 34);
    data.write('data', 36);
    data.writeUInt32LE(count * width, 40);
    const samples = new Int16Array(data.buffer, data.byteOffset + 44, count * channels.length);
    channels.forEach((channel, place) => {
        for (let i = 0; i < count; ++i) {
            samples[i * channels.length + place] = Math.round(Math.max(-1, Math.min(1, channel[i])) * 32767);
        }
    });
    fs.writeFileSync(file, data);
}

const decibels = (value) => 10 ** (value / 20);
const scale = (channels, factor) => channels.map((samples) => samples.map((sample) => sample * factor));

function peakOf(channels) {
    let peak = 0;
    for (const samples of channels) for (const sample of samples) peak = Math.max(peak, Math.abs(sample));
    return peak;
}

export const levelPeak = (channels, peak = -3) => scale(channels, decibels(peak) / (peakOf(channels) || 1));

// Music is levelled by how loud it sounds, as long as its peaks stay under -3 dB.
export function levelLoudness(channels, loudness = -20) {
    const wanted = decibels(loudness - measureLoudness(channels));
    return scale(channels, Math.min(wanted, decibels(-3) / peakOf(channels)));
}

// Loudness in LUFS (ITU-R BS.1770): weighted as ears do, silence left out.
export function measureLoudness(channels) {
    const weighted = channels.map((samples) => filter(filter(samples, highShelf), lowCut));
    const [size, step] = [Math.round(rate * 0.4), Math.round(rate * 0.1)];
    const blocks = [];
    for (let start = 0; start + size <= weighted[0].length; start += step) {
        let power = 0;
        for (const samples of weighted) for (let i = start; i < start + size; ++i) power += samples[i] * samples[i];
        blocks.push(power / size);
    }
    const loudnessOf = (powers) => -0.691 + 10 * Math.log10(powers.reduce((sum, power) => sum + power, 0) / (powers.length || 1) + 1e-12);
    const audible = blocks.filter((power) => loudnessOf([power]) > -70);
    const gate = loudnessOf(audible) - 10;
    return loudnessOf(audible.filter((power) => loudnessOf([power]) > gate));
}

// The standard's two filters at 44.1 kHz: b0, b1, b2, a1, a2.
const highShelf = [1.5308412, -2.6509799, 1.1690790, -1.6636551, 0.7125954];
const lowCut = [1, -2, 1, -1.9891696, 0.9891990];

export function filter(samples, [b0, b1, b2, a1, a2]) {
    const result = new Float32Array(samples.length);
    let [x1, x2, y1, y2] = [0, 0, 0, 0];
    for (let i = 0; i < samples.length; ++i) {
        const x = samples[i];
        const y = b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2;
        [x2, x1, y2, y1] = [x1, x, y1, y];
        result[i] = y;
    }
    return result;
}

// Cuts a piece out of a longer recording so that its end runs into its own start.
export function cutLoop(channels, start, end, blend = Math.round(rate * 0.04)) {
    return channels.map((samples) => {
        const loop = samples.slice(start, end);
        for (let i = 0; i < blend; ++i) {
            const t = (i + 1) / blend;
            const at = loop.length - blend + i;
            loop[at] = loop[at] * (1 - t) + samples[start - blend + i] * t;
        }
        return loop;
    });
}

export function fadeEnds(channels, fadeIn, fadeOut) {
    return channels.map((samples) => samples.map((sample, i) =>
        sample * Math.min(1, i / (fadeIn * rate + 1), (samples.length - 1 - i) / (fadeOut * rate + 1))));
}
