// Makes the short sounds and the map's ambience out of noise and ringing tones.
import path from 'node:path';
import { makeRandom, noise } from '../art/ink.mjs';
import { cutLoop, fadeEnds, filter, levelLoudness, levelPeak, rate, writeWave } from './wave.mjs';

export const sources = ['../sound/wave.mjs', 'ink.mjs'];

// A sound is a list of events: [seconds from the start, event]. The number is its
// peak in dB: what is heard all the time is quiet.
const sounds = {
    'UI SFX/Click': [-12, [0, tap(1500, 0.016, 0.7)], [0.002, tap(620, 0.03, 0.6)], [0, rustle(0.012, 3200, 0.5)]],
    'UI SFX/Hover': [-24, [0, rustle(0.05, 2600, 0.8)]],
    'UI SFX/Report_Open': [-9, ...paper(0.42, 11), [0.4, tap(170, 0.05, 0.9)], [0.4, rustle(0.05, 900, 0.7)]],
    'UI SFX/News_Open': [-9, ...paper(0.7, 5), [0.62, rustle(0.09, 1500, 0.9)]],
    'UI SFX/News_Scroll': [-15, ...paper(0.2, 23)],
    'UI SFX/Token_Open': [-9, [0, tap(260, 0.05, 1)], [0, tap(710, 0.022, 0.5)], [0.004, rustle(0.02, 1800, 0.3)], [0.07, tap(240, 0.04, 0.35)]],
    'UI SFX/Signature': [-9, ...signature()],

    'Dialogue SFX/Stamp': [-4, [0, rustle(0.03, 2200, 0.2)], [0.09, tap(95, 0.08, 1)], [0.09, tap(310, 0.03, 0.5)], [0.09, rustle(0.05, 1100, 0.6)]],
    'Dialogue SFX/Page': [-9, ...paper(0.46, 31)],
    'Dialogue SFX/Pen': [-12, ...signature().slice(0, 4)],
    'Dialogue SFX/Knock': [-6, ...[0, 0.19, 0.4].flatMap((at) => [[at, tap(150, 0.045, 1)], [at, tap(420, 0.02, 0.5)], [at, rustle(0.012, 1300, 0.3)]])],
    'Dialogue SFX/Telephone': [-13, ...ringing(0), ...ringing(1.9)],
    'Dialogue SFX/Typewriter': [-9, ...typing()],
    'Dialogue SFX/Thunder': [-4, [0, boom(0.5, 900, 0.7)], [0.25, boom(2.6, 160, 1)], [1.1, boom(2.2, 120, 0.7)]],
    'Dialogue SFX/Glass': [-12, [0, tone(2310, 0.5, 0.6)], [0, tone(3480, 0.3, 0.3)], [0.03, tone(2730, 0.45, 0.5)]],

    'Token SFX/Token_Select': [-9, [0, tap(300, 0.05, 1)], [0, tap(820, 0.02, 0.4)]],
    'Token SFX/Capital': [-9, [0, tone(392, 1.1, 0.8)], [0, tone(784, 0.7, 0.3)], [0, tone(1055, 0.5, 0.2)], [0, tap(190, 0.05, 0.5)]],
    'Token SFX/Factory': [-9, ...[0, 0.22, 0.44].flatMap((at) => [[at, tap(880, 0.06, 0.7)], [at, tap(1370, 0.05, 0.5)], [at, rustle(0.03, 2600, 0.3)]])],
    'Token SFX/Port': [-14, [0, horn(147, 0.95, 1)], [0, horn(220.5, 0.95, 0.6)]],
    'Token SFX/Town': [-9, [0, tone(659, 0.9, 0.7)], [0.16, tone(523, 0.9, 0.7)]],
    'Token SFX/Country': [-9, [0, tap(110, 0.16, 1)], [0.16, tap(110, 0.16, 0.8)], [0.32, tap(147, 0.2, 1)]],
    'Token SFX/Event': [-9, [0, tone(988, 0.6, 0.7)], [0.12, tone(988, 0.8, 0.7)]],

    'Token SFX/War_UnitMove1': [-9, ...march(4, 0.2, 3)],
    'Token SFX/War_UnitMove2': [-9, ...march(4, 0.21, 8)],
    'Token SFX/War_UnitMovePlayer1': [-8, ...march(5, 0.18, 13)],
    'Token SFX/War_UnitMovePlayer2': [-8, ...march(5, 0.19, 21)],
    'Token SFX/War_FriendlyUnitDestroyed': [-4, [0, boom(1.1, 420, 1)], [0.1, tap(73, 0.5, 0.8)], [0.6, tap(65, 0.5, 0.5)]],
    'Token SFX/War_EnemyUnitDestroyed': [-4, [0, boom(0.9, 700, 1)], [0.08, rustle(0.5, 1800, 0.25)]],
    'Token SFX/War_FriendlyUnitTakeTerritory': [-7, ...drum([0, 0.12, 0.24]), [0.36, horn(294, 0.5, 0.8)], [0.36, horn(441, 0.5, 0.5)]],
    'Token SFX/War_EnemyUnitTakeTerritory': [-7, ...drum([0, 0.12, 0.24]), [0.36, horn(220, 0.5, 0.8)], [0.36, horn(262, 0.5, 0.5)]],
    'Token SFX/War_UnitPlacement': [-8, [0, tap(190, 0.07, 1)], [0, rustle(0.05, 700, 0.5)], [0.1, tap(170, 0.05, 0.4)]],
    'Token SFX/War_UnitAttack': [-5, ...volley(9, 0.7, 4)],
    'Token SFX/War_BeginOperation': [-8, ...drum([0, 0.09, 0.18, 0.27, 0.36, 0.6]), [0.6, horn(196, 1, 0.8)], [0.6, horn(294, 1, 0.6)]],
    'Token SFX/War_UnitBomb': [-4, [0, whistle(1500, 620, 0.8, 0.16)], [0.8, boom(1.4, 300, 1)]],
    'Token SFX/War_UnitSwap': [-9, ...march(2, 0.17, 5), [0.4, tap(190, 0.06, 0.9)]],
    'Token SFX/War_UnitStrike': [-4, ...volley(4, 0.3, 9), [0.34, boom(0.9, 520, 1)]],
    'Token SFX/War_UnitSupport': [-13, [0, horn(262, 0.28, 0.7)], [0.3, horn(392, 0.5, 0.8)]],
    'Token SFX/War_UnitFortify': [-8, ...[0, 0.24, 0.5].flatMap((at) => [[at, tap(240, 0.05, 1)], [at, rustle(0.09, 1300, 0.5)]])],
};

const ambiences = { 'Map Ambience/coast': makeCoast };

export const jobs = () => [...Object.keys(ambiences), ...Object.keys(sounds)]
    .map((name) => ({ files: [`loadable/Audio/${name}.wav`], name }));

export function make({ files: [file], name }, root) {
    const target = path.join(root, file);
    if (ambiences[name]) return writeWave(target, ambiences[name]());
    const [peak, ...events] = sounds[name];
    const room = name.includes('/War_') ? 3 : 0; // several are heard at once, over the march
    writeWave(target, levelPeak(fadeEnds([mix(events)], 0.001, 0.01), peak - room));
}

function mix(events) {
    const drawn = events.map(([at, draw]) => [Math.round(at * rate), draw()]);
    const result = new Float32Array(Math.max(...drawn.map(([at, samples]) => at + samples.length)));
    for (const [at, samples] of drawn) for (let i = 0; i < samples.length; ++i) result[at + i] += samples[i];
    return result;
}

const draw = (seconds, sampleAt) => Float32Array.from({ length: Math.round(seconds * rate) }, (_, i) => sampleAt(i / rate));

// A filter that lets a band pass, or everything below it: b0, b1, b2, a1, a2.
function passing(frequency, width, isBand = true) {
    const angle = 2 * Math.PI * frequency / rate;
    const alpha = Math.sin(angle) / (2 * width);
    const [cosine, a0] = [Math.cos(angle), 1 + alpha];
    const top = isBand ? [alpha, 0, -alpha] : [(1 - cosine) / 2, 1 - cosine, (1 - cosine) / 2];
    return [...top, -2 * cosine, 1 - alpha].map((value) => value / a0);
}

function hiss(seconds, seed) {
    const random = makeRandom(seed);
    return draw(seconds, () => random() * 2 - 1);
}

// Filtered noise comes out at any strength: this gives it the loudness asked for.
function atPeak(loudness, samples) {
    const peak = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0);
    return samples.map((sample) => sample * loudness / peak);
}

// Wood or felt struck once: a tone that dies within a few hundredths.
function tap(frequency, decay, loudness) {
    return () => draw(decay * 7, (t) => loudness * Math.exp(-t / decay) * Math.sin(2 * Math.PI * frequency * t * (1 + 0.12 * Math.exp(-t * 60))));
}

// A small bell.
function tone(frequency, decay, loudness) {
    return () => draw(decay * 4, (t) => loudness * Math.min(1, t * 400) * Math.exp(-t / decay * 1.6) *
        (Math.sin(2 * Math.PI * frequency * t) + 0.3 * Math.exp(-t / decay * 3) * Math.sin(2 * Math.PI * frequency * 2.76 * t)));
}

function horn(frequency, seconds, loudness) {
    return () => draw(seconds, (t) => {
        const swell = Math.min(1, t / 0.07) * Math.min(1, (seconds - t) / 0.16);
        const partials = [1, 0.62, 0.42, 0.26, 0.14, 0.08].reduce((sum, share, i) => sum + share * swell ** i * Math.sin(2 * Math.PI * frequency * (i + 1) * t), 0);
        return loudness * swell * partials * 0.5;
    });
}

function rustle(seconds, frequency, loudness) {
    return () => atPeak(loudness, filter(hiss(seconds * 4, Math.round(frequency)), passing(frequency, 0.8))
        .map((sample, i) => sample * Math.min(1, i / 40) * Math.exp(-i / rate / seconds * 1.6)));
}

// Paper: many small creases, closest together in the middle of the movement.
function paper(seconds, seed) {
    const random = makeRandom(seed);
    const creases = Array.from({ length: Math.round(seconds * 90) }, () => {
        const at = (random() + random()) / 2;
        return [at * seconds, rustle(0.004 + random() * 0.014, 1700 + random() * 4200, 0.08 + random() ** 3 * 0.7)];
    });
    const sweep = () => filter(hiss(seconds * 1.2, seed), passing(2900, 0.7))
        .map((sample, i) => sample * 0.55 * Math.sin(Math.PI * Math.min(1, i / rate / (seconds * 1.2))) ** 2 * (0.7 + 0.3 * noise(i / 900, 0.5, seed)));
    return [[0, sweep], ...creases];
}

// A nib: strokes of different speed, with the pen in the air between them.
function signature() {
    const strokes = [[0, 0.16, 5], [0.2, 0.1, 3], [0.33, 0.22, 7], [0.6, 0.09, 4], [0.72, 0.3, 9], [1.12, 0.05, 2]];
    return strokes.map(([at, seconds, seed]) => [at, () => filter(hiss(seconds, seed), passing(4300, 1.1))
        .map((sample, i) => {
            const t = i / rate / seconds;
            return sample * Math.sin(Math.PI * t) ** 0.6 * (0.55 + 0.45 * Math.sin(i / rate * 2 * Math.PI * (17 + seed * 2)));
        })]);
}

function ringing(start) {
    return Array.from({ length: 22 }, (_, i) => [start + i * 0.05, tone(i % 2 ? 1180 : 1420, 0.11, 0.6)]);
}

function typing() {
    const random = makeRandom(40);
    let at = 0;
    const keys = Array.from({ length: 11 }, () => {
        at += 0.08 + random() * 0.09;
        return [[at, tap(1100 + random() * 300, 0.014, 0.8)], [at, rustle(0.014, 2600, 0.6)], [at + 0.03, tap(380, 0.014, 0.25)]];
    });
    return [...keys.flat(), [at + 0.22, tone(2093, 0.5, 0.7)]];
}

function boom(seconds, frequency, loudness) {
    return () => atPeak(loudness, filter(filter(hiss(seconds, Math.round(frequency)), passing(frequency, 0.7, false)), passing(frequency * 1.4, 0.7, false))
        .map((sample, i) => sample * Math.min(1, i / 90) * Math.exp(-i / rate / seconds * 4.5) * (0.8 + 0.2 * noise(i / 1400, 0.5, 3))));
}

function whistle(from, to, seconds, loudness) {
    let phase = 0;
    return () => draw(seconds, (t) => {
        phase += 2 * Math.PI * (from + (to - from) * t / seconds) / rate;
        return loudness * Math.min(1, t * 6, (seconds - t) * 30) * Math.sin(phase);
    });
}

function drum(beats) {
    return beats.flatMap((at) => [[at, tap(196, 0.035, 0.8)], [at, rustle(0.06, 2300, 0.7)]]);
}

function march(steps, pace, seed) {
    const random = makeRandom(seed);
    return Array.from({ length: steps * 3 }, (_, i) => {
        const at = Math.floor(i / 3) * pace + random() * 0.03;
        return [at, i % 3 ? rustle(0.03, 600 + random() * 500, 0.5) : tap(95 + random() * 20, 0.05, 0.8)];
    });
}

function volley(shots, seconds, seed) {
    const random = makeRandom(seed);
    return Array.from({ length: shots }, () => {
        const at = random() * seconds;
        return [[at, boom(0.22, 1900, 0.5 + random() * 0.5)], [at, tap(140, 0.04, 0.5)]];
    }).flat();
}

const [loopSeconds, extraSeconds] = [48, 2];

// The sea and the wind, which rise and fall by turns.
function makeCoast() {
    const [sea, wind] = [makeSea(), makeWind()].map((channels) => levelLoudness(channels, -31));
    const share = (i) => 0.5 + 0.5 * Math.cos(2 * Math.PI * i / rate / loopSeconds);
    return cutLoop(sea.map((samples, side) => samples.map((sample, i) =>
        sample * Math.sqrt(share(i)) + wind[side][i] * Math.sqrt(1 - share(i)))), extraSeconds * rate, (extraSeconds + loopSeconds) * rate, rate);
}

// Waves that roll in at their own times on either side, over a steady wash.
function makeSea() {
    return [0, 1].map((side) => {
        const wash = filter(hiss(loopSeconds + extraSeconds, 50 + side), passing(420, 0.6, false));
        const foam = filter(hiss(loopSeconds + extraSeconds, 60 + side), passing(2100, 0.5));
        return wash.map((sample, i) => {
            const t = i / rate;
            const roll = Math.max(0, Math.sin(2 * Math.PI * t / 8 - side * 0.5)) ** 2 + 0.6 * Math.max(0, Math.sin(2 * Math.PI * t / 12 + 2 + side * 0.6)) ** 3;
            return sample * (0.5 + 0.9 * roll) + foam[i] * (0.05 + 0.3 * roll ** 1.6);
        });
    });
}

// Wind over open ground: two bands that come and go.
function makeWind() {
    return [0, 1].map((side) => {
        const [low, high] = [passing(260, 1.2), passing(640, 3)].map((band, i) => filter(hiss(loopSeconds + extraSeconds, 80 + side * 7 + i), band));
        return low.map((sample, i) => {
            const t = i / rate;
            const gust = 0.5 + 0.5 * noise(t * 0.5, side * 0.3, 9);
            return sample * (0.5 + gust) + high[i] * gust ** 2 * 1.1;
        });
    });
}
