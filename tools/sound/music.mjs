// Plays the scores with the instruments of a soundfont and levels the result.
//
// A score that loops is played over and over and cut from a later pass, so that
// its first notes already ring in the last ones.
import { execFileSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';
import { readScore, writeMidi } from './score.mjs';
import { cutLoop, fadeEnds, levelLoudness, levelPeak, rate, readWave, writeWave } from './wave.mjs';

export const sources = ['../sound/score.mjs', '../sound/wave.mjs', 'ink.mjs'];

const folder = new URL('scores/', import.meta.url);
const instruments = '/usr/share/sounds/sf2/FluidR3_GM.sf2';

export const jobs = () => fs.readdirSync(folder).sort().map((name) => {
    const text = fs.readFileSync(new URL(name, folder), 'utf8');
    const file = text.match(/^file (.+)$/m)[1].trim();
    const ends = /^loop after/m.test(text) ? ['_intro', '_loop'] : /^intro yes/m.test(text) ? ['_intro', ''] : [''];
    const files = ends.map((end) => end ? file.replace('.ogg', `${end}.ogg`) : file);
    return { files: files.map((place) => `loadable/Audio/${place}`), name, text };
});

export function make({ files, name }, root) {
    const score = readScore(new URL(name, folder));
    const { loop, peak } = score.settings;
    const level = (channels) => peak ? levelPeak(channels, Number(peak)) : levelLoudness(channels);
    const save = (channels, file) => saveSound(channels, path.join(root, file));
    const place = path.join(root, `.${name}`); // 110 MB: the disk for temporary files may be small
    if (!loop) return save(level(fadeEnds(trimSilence(play(score, place, 1)), 0.004, 0.4)), files[0]);

    // "loop after 4": those bars are only heard once, before the first pass of the rest.
    const introduction = Number(loop.match(/^after (\d+)/)?.[1] ?? 0);
    const samplesOf = (bars) => Math.round(bars * score.beats * 60 / score.tempo * rate);
    const played = level(play(score, place, 2, introduction));
    const [start, end] = [samplesOf(score.bars), samplesOf(score.bars * 2 - introduction)];
    save(cutLoop(played, start, end), files.at(-1));
    // Nothing rings yet in the first pass. A loop that began in silence would begin with a click.
    if (files.length > 1) save(played.map((samples) => samples.slice(0, start)), files[0]);
}

function play(score, place, passes, introduction = 0) {
    fs.mkdirSync(place, { recursive: true });
    try {
        const [midi, wave] = ['score.mid', 'score.wav'].map((name) => path.join(place, name));
        fs.writeFileSync(midi, writeMidi(score, passes, introduction));
        execFileSync('fluidsynth', ['-ni', '-q', '-C', '0', '-g', '0.8', '-r', String(rate), '-O', 'float', '-T', 'wav', '-F', wave, instruments, midi], { stdio: 'ignore' });
        const played = readWave(wave);
        checkEnd(played, (score.bars * passes - introduction * (passes - 1)) * score.beats * 60 / score.tempo);
        return played;
    } finally {
        fs.rmSync(place, { recursive: true });
    }
}

// On a full disk the synthesiser breaks off, and reports success. It plays until the last note has died away.
function checkEnd(played, seconds) {
    const length = played[0].length / rate;
    if (length < seconds || trimSilence(played)[0].length === played[0].length) {
        throw new Error(`the recording breaks off after ${length.toFixed(1)} s: is the disk full?`);
    }
}

function trimSilence(channels) {
    let end = channels[0].length;
    while (end > 1 && channels.every((samples) => Math.abs(samples[end - 1]) < 0.0006)) --end;
    return channels.map((samples) => samples.slice(0, end));
}

function saveSound(channels, file) {
    if (file.endsWith('.wav')) return writeWave(file, channels);
    const wave = `${file}.wav`;
    writeWave(wave, channels);
    execFileSync('oggenc', ['-Q', '-q', '4', '-s', '1', '-o', file, wave]);
    fs.rmSync(wave);
}
