// A drawing in flat colours becomes an engraving in one ink, as papers and books
// print it: each tone has its hatching, each family of colours its direction.
import { colours, noise } from './ink.mjs';
import { readPixels } from './render.mjs';

const clamp = (x, low = 0, high = 1) => Math.min(high, Math.max(low, x));
const smooth = (from, to, x) => { const t = clamp((x - from) / (to - from)); return t * t * (3 - 2 * t); };

const angles = { light: 0, grey: 0, red: 1.05, yellow: 0.62, other: -0.7 };
const familyOf = (red, green, blue, tone) =>
    tone > 0.9 ? 'light' : red - blue < 6 ? 'grey' : red > 90 && green < 70 ? 'red' : red - blue > 60 ? 'yellow' : 'other';

// Answers the picture's pixels: ink whose opacity is how much of it lies there. The
// pitch is the distance of two lines; what is lighter than `white` stays paper.
export function engrave(svg, { width, pitch = 7, white = 0.93, fineness = 3 }) {
    const sheet = readPixels(svg, width * fineness);
    const isInk = cut(sheet, pitch * fineness, white);
    const height = Math.floor(sheet.height / fineness);
    const pixels = Buffer.alloc(width * height * 4);
    const [red, green, blue] = [1, 3, 5].map((at) => parseInt(colours.ink.slice(at, at + 2), 16));
    for (let y = 0, at = 0; y < height; ++y) for (let x = 0; x < width; ++x, at += 4) {
        let covered = 0;
        for (let row = y * fineness; row < (y + 1) * fineness; ++row)
            for (let i = row * sheet.width + x * fineness, end = i + fineness; i < end; ++i) covered += isInk[i];
        pixels.set([red, green, blue, Math.round(covered * 255 / fineness ** 2)], at);
    }
    return { width, height, pixels };
}

function cut({ width, height, pixels }, pitch, white) {
    const tones = new Float32Array(width * height);
    const blacks = new Float32Array(width * height);
    for (let i = 0; i < tones.length; ++i) {
        tones[i] = (0.3 * pixels[i * 4] + 0.59 * pixels[i * 4 + 1] + 0.11 * pixels[i * 4 + 2]) / 255;
        blacks[i] = tones[i] < 0.19 ? 1 : 0;
    }
    const depths = blur(blacks, width, height, Math.round(pitch * 0.8));
    const isInk = new Uint8Array(width * height);
    for (let y = 0, i = 0; y < height; ++y) for (let x = 0; x < width; ++x, ++i) {
        if (!blacks[i] && tones[i] >= white) continue;
        const drift = noise(x / (pitch * 16), y / (pitch * 9), 3) * 0.7;
        // 0 in the middle of a line, 1 between two
        const lines = (angle, distance) => {
            const across = (y * Math.cos(angle) - x * Math.sin(angle)) / distance + drift;
            return Math.abs(across - Math.floor(across) - 0.5) * 2;
        };
        const grain = 1 + 0.22 * noise(x / (pitch * 7), y / (pitch * 7), 11) + 0.16 * noise(x / (pitch * 1.6), y / (pitch * 1.6), 5);
        if (blacks[i]) {
            // large black grounds let a few lines of paper through
            const inside = smooth(0.985, 1, depths[i]);
            isInk[i] = inside > 0 && lines(0.95, pitch * 0.9) > 1 - 0.26 * inside * grain ? 0 : 1;
            continue;
        }
        const dark = clamp((white - tones[i]) / 0.8);
        const covered = (dark * 0.86 + 0.07 * smooth(0.005, 0.07, dark)) * grain;
        const angle = angles[familyOf(pixels[i * 4], pixels[i * 4 + 1], pixels[i * 4 + 2], tones[i])];
        const isCrossed = dark > 0.42 && lines(angle + 1.35, pitch) < (dark - 0.3) * 0.62 * grain;
        isInk[i] = isCrossed || (covered > 0.045 && lines(angle, pitch) < covered) ? 1 : 0;
    }
    return isInk;
}

// The mean over a square around each pixel.
function blur(source, width, height, reach) {
    const rows = slide(source, { count: height, step: width, length: width, next: 1 }, reach);
    return slide(rows, { count: width, step: 1, length: height, next: width }, reach);
}

function slide(source, { count, step, length, next }, reach) {
    const means = new Float32Array(source.length);
    for (let line = 0; line < count; ++line) {
        const at = (i) => source[line * step + clamp(i, 0, length - 1) * next];
        let sum = 0;
        for (let i = -reach; i <= reach; ++i) sum += at(i);
        for (let i = 0; i < length; ++i) {
            means[line * step + i * next] = sum / (2 * reach + 1);
            sum += at(i + reach + 1) - at(i - reach);
        }
    }
    return means;
}
