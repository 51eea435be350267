// Reads a score (plain text, see ../art/README.md) and turns it into a MIDI file.
import fs from 'node:fs';
import path from 'node:path';
import { makeRandom } from '../art/ink.mjs';

const ticksPerBeat = 480;
const steps = { c: 0, d: 2, e: 4, f: 5, g: 7, a: 9, b: 11 };
const qualities = {
    '': [0, 4, 7, 12], m: [0, 3, 7, 12], 7: [0, 4, 7, 10], m7: [0, 3, 7, 10], maj7: [0, 4, 7, 11],
    6: [0, 4, 7, 9], m6: [0, 3, 7, 9], sus4: [0, 5, 7, 12], dim: [0, 3, 6, 9], m7b5: [0, 3, 6, 10],
};

export function readScore(file) {
    const score = { tempo: 80, beats: 4, harmony: [], parts: [], settings: {} };
    fs.readFileSync(file, 'utf8').split('\n').forEach((text, i) => {
        const [word, ...rest] = text.replace(/^#.*/, '').trim().split(/\s+/);
        if (!word) return;
        try {
            readLine(score, word, rest);
        } catch (error) {
            throw new Error(`${path.basename(file.pathname)}:${i + 1}: ${error.message}`);
        }
    });
    score.bars = score.harmony.length;
    return score;
}

function readLine(score, word, rest) {
    const part = score.parts.at(-1);
    if (word === 'tempo' || word === 'beats') score[word] = Number(rest[0]);
    else if (word === 'harmony') score.harmony.push(...rest.filter((chord) => chord !== '|'));
    else if (word === 'part') score.parts.push(readPart(rest));
    else if (word === 'figure') part.notes.push(...readFigure(score, rest));
    else if (word === 'melody') part.notes.push(...readMelody(score, rest));
    else score.settings[word] = rest.join(' ');
}

// clarinet program 71 level -2 pan 64 reverb 70: the level takes decibels off what the instrument gives.
function readPart([name, ...pairs]) {
    const part = { name, program: 0, level: 0, pan: 64, reverb: 70, notes: [] };
    for (let i = 0; i < pairs.length; i += 2) part[pairs[i]] = Number(pairs[i + 1]);
    return part;
}

// 1-8 octave 3 force 60 : 1 5+8 10:2
// The steps of each bar's chord, counted as in a scale: 1, 3, 5, 7, 8 (the next octave), 10 ... b is the bass.
function readFigure(score, words) {
    const colon = words.indexOf(':');
    const [bars, ...pairs] = words.slice(0, colon);
    const [first, last = first] = bars.split('-').map(Number);
    const options = { octave: 3, force: 64 };
    for (let i = 0; i < pairs.length; i += 2) options[pairs[i]] = Number(pairs[i + 1]);

    const notes = [];
    for (let bar = first; bar <= last; ++bar) {
        const chords = (score.harmony[bar - 1] ?? fail(`there is no bar ${bar}`)).split(',').map(readChord);
        readNotes(words.slice(colon + 1), (bar - 1) * score.beats, (step, beat) => {
            const chord = chords[Math.floor((beat % score.beats) / score.beats * chords.length)];
            return chordTone(chord, step) + 12 * (options.octave + 1);
        }, notes, options.force);
    }
    const isPad = words.length === colon + 2 && words[colon + 1].includes('+');
    return isPad ? lead(notes) : notes;
}

// Of a chord that fills its bar every voice goes to the nearest tone of the next one, and no two side by side
// in fifths or octaves.
function lead(notes) {
    const size = notes.filter(({ beat }) => beat === notes[0].beat).length;
    const chords = Array.from({ length: notes.length / size }, (_, i) => notes.slice(i * size, (i + 1) * size));
    chords.reduce((before, chord) => {
        const written = chord.map(({ pitch }) => pitch);
        const center = mean(written);
        const near = (tone, pitch) => tone + 12 * Math.round((pitch - tone) / 12);
        const costOf = (voices) => {
            const moves = voices.map((pitch, i) => pitch - before[i]);
            const isParallel = (i, j) => moves[i] && moves[i] === moves[j] && [0, 7].includes((voices[j] - voices[i]) % 12);
            const parallels = voices.flatMap((_, j) => voices.slice(0, j).filter((_, i) => isParallel(i, j))).length;
            const isCrossed = voices.some((pitch, i) => pitch - voices[i - 1] < 3);
            return moves.reduce((sum, move) => sum + Math.abs(move), 0) + 6 * parallels + Math.abs(mean(voices) - center) + (isCrossed ? 99 : 0);
        };
        const choices = ordersOf(written).map((order) => order.map((tone, i) => near(tone, before[i])));
        const best = [written, ...choices].reduce((one, other) => costOf(other) < costOf(one) ? other : one);
        chord.forEach((note, i) => { note.pitch = best[i]; });
        return best;
    }, chords[0].map(({ pitch }) => pitch));
    return notes;
}

const mean = (values) => values.reduce((sum, value) => sum + value, 0) / values.length;
const ordersOf = (values) => values.length < 2 ? [values] : values.flatMap((value, i) => ordersOf(values.filter((_, j) => j !== i)).map((rest) => [value, ...rest]));

function readChord(text) {
    const [, name, quality, bass] = text.match(/^([A-G][b#]?)([^/]*)(?:\/([A-G][b#]?))?$/) ?? fail(`"${text}" is no chord`);
    const pitch = (letter) => steps[letter[0].toLowerCase()] + (letter[1] === '#' ? 1 : letter[1] === 'b' ? -1 : 0);
    return { root: pitch(name), tones: qualities[quality] ?? fail(`no chord is called "${quality}"`), bass: pitch(bass ?? name) };
}

function chordTone({ root, tones, bass }, step) {
    if (step === 'b') return bass;
    const degree = Number(step) - 1;
    const tone = { 0: 0, 2: 1, 4: 2, 6: 3 }[degree % 7] ?? fail(`step ${step} is not in the chord`);
    return root + tones[tone] + 12 * Math.floor(degree / 7);
}

// 9 force 80 : a4:2 d5 | f5:2 e5 — every bar must be full.
function readMelody(score, words) {
    const colon = words.indexOf(':');
    const [first, , force = 80] = words.slice(0, colon);
    const bars = words.slice(colon + 1).join(' ').split('|').map((bar) => bar.trim().split(' '));
    const notes = [];
    bars.forEach((bar, i) => {
        const start = (first - 1 + i) * score.beats;
        const end = readNotes(bar, start, readPitch, notes, Number(force));
        if (Math.abs(end - start - score.beats) > 0.01) fail(`bar ${Number(first) + i} holds ${end - start} beats: ${bar.join(' ')}`);
    });
    return notes;
}

function readPitch(text) {
    const [, letter, sign, octave] = text.match(/^([a-g])([b#]?)(\d)$/) ?? fail(`"${text}" is no note`);
    return steps[letter] + (sign === '#' ? 1 : sign === 'b' ? -1 : 0) + 12 * (Number(octave) + 1);
}

// Notes of a chord are joined by +, a length in beats follows a colon, - is a rest.
function readNotes(words, start, pitchOf, notes, force) {
    let [beat, length] = [start, 1];
    for (const word of words) {
        const [pitches, given] = word.split(':');
        length = given ? Number(given) : 1;
        if (pitches !== '-') {
            pitches.split('+').forEach((pitch) => notes.push({ beat, length, pitch: pitchOf(pitch, beat), force }));
        }
        beat += length;
    }
    return beat;
}

const fail = (message) => { throw new Error(message); };

// The score `passes` times over, all but the bars of its introduction, played by
// hands: never quite on the beat.
export function writeMidi(score, passes, introduction = 0) {
    const repeated = (score.bars - introduction) * score.beats;
    const random = makeRandom(77);
    const events = [];
    const add = (tick, ...bytes) => events.push({ tick: Math.max(0, Math.round(tick)), order: events.length, bytes });
    const microseconds = Math.round(60e6 / score.tempo);
    add(0, 0xff, 0x51, 3, microseconds >> 16, (microseconds >> 8) & 255, microseconds & 255);

    let free = 0;
    for (const { program, level, pan, drums, reverb, notes } of score.parts) {
        const channel = drums ? 9 : free++ === 9 ? free++ : free - 1;
        add(0, 0xc0 | channel, program);
        [[7, Math.round(127 * 10 ** (level / 40))], [10, pan], [91, reverb]].forEach((control) => add(0, 0xb0 | channel, ...control));
        for (let pass = 0; pass < passes; ++pass) {
            for (const { beat, length, pitch, force } of notes) {
                if (pass > 0 && beat < introduction * score.beats) continue;
                const at = (beat + pass * repeated + (random() - 0.5) * 0.03) * ticksPerBeat;
                const accent = beat % score.beats === 0 ? 6 : 0;
                add(at, 0x90 | channel, pitch, Math.min(127, Math.round(force + accent + (random() - 0.5) * 12)));
                add(at + length * ticksPerBeat * 0.97 - 4, 0x80 | channel, pitch, 0);
            }
        }
    }
    events.sort((a, b) => a.tick - b.tick || a.order - b.order);
    add(events.at(-1).tick + ticksPerBeat, 0xff, 0x2f, 0);

    const track = [];
    let now = 0;
    for (const { tick, bytes } of events) {
        track.push(...variableLength(tick - now), ...bytes);
        now = tick;
    }
    const header = Buffer.from([0x4d, 0x54, 0x68, 0x64, 0, 0, 0, 6, 0, 0, 0, 1, ticksPerBeat >> 8, ticksPerBeat & 255, 0x4d, 0x54, 0x72, 0x6b, 0, 0, 0, 0]);
    header.writeUInt32BE(track.length, 18);
    return Buffer.concat([header, Buffer.from(track)]);
}

function variableLength(value) {
    const bytes = [value & 127];
    while (value >>= 7) bytes.unshift((value & 127) | 128);
    return bytes;
}
