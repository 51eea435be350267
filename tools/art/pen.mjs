// What the scenes are composed of: bold outlines around flat grounds, the way
// the portraits are drawn. Every function gives a piece of an SVG drawing.
import { colours, crumple, curve, fill, makeRandom, noise, straight, stroke } from './ink.mjs';
import { findGameIcon } from './icons.mjs';
import { drawPerson } from './portraits.mjs';

const ink = colours.ink;

// Hands tremble: straight lines bend a little, the same way at the same place.
const tremble = (points, amount = 1.6) => points.map((point) => crumple(point, 90, amount, 5, 2));

export function line(points, width = 5, colour = ink) {
    const sides = points.slice(1).flatMap((to, i) => straight(points[i], to, 8).slice(0, -1));
    return stroke(tremble([...sides, points.at(-1)]), width, colour, { seed: Math.round(points[0][0]) });
}

export const bend = (points, width = 5, colour = ink) =>
    stroke(tremble(curve(points, { step: 6 })), width, colour, { seed: Math.round(points[0][1]) });

export function shape(corners, ground = colours.light, width = 5, colour = ink) {
    const outline = tremble(corners.flatMap((corner, i) =>
        straight(corner, corners[(i + 1) % corners.length], 8).slice(0, -1)));
    const edge = width ? stroke(outline, width, colour, { closed: true, seed: Math.round(corners[0][0]) }) : '';
    return fill(outline, ground) + edge;
}

export function blob(points, ground = colours.light, width = 5, colour = ink) {
    const outline = tremble(curve(points, { closed: true, step: 6 }));
    return fill(outline, ground) + (width ? stroke(outline, width, colour, { closed: true, seed: 7 }) : '');
}

export const box = (x, y, wide, tall, ground, width, colour) =>
    shape([[x, y], [x + wide, y], [x + wide, y + tall], [x, y + tall]], ground, width, colour);

export const disc = (x, y, radius, ground = colours.light, width = 5, colour = ink) =>
    blob(Array.from({ length: 12 }, (_, i) => [x + Math.cos(i / 6 * Math.PI) * radius, y + Math.sin(i / 6 * Math.PI) * radius]),
        ground, width, colour);

export const flat = (colour) => `<rect width="1600" height="1600" fill="${colour}"/>`;
export const group = (drawing, x, y, scale = 1, turn = 0) =>
    `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${drawing}</g>`;
export const repeat = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('');

// Somebody of the portraits' kind, seen to the chest; x is the middle, y the lower edge.
export function person(looks, x, y, size, { isMirrored = false } = {}) {
    const face = { base: 1, lips: 20, nose: 3, eyes: 2, brows: 3, ...looks };
    const drawing = drawPerson(face).replace('viewBox', `width="${size}" height="${size}" viewBox`);
    return `<g transform="translate(${x} ${y - size}) scale(${isMirrored ? -1 : 1} 1) translate(${-size / 2} 0)">${drawing}</g>`;
}

// Heads and shoulders from behind, the nearest last.
export function crowd({ from, to, y, size, rows, seed, grounds = [ink, colours.soft, colours.light], hasHelmets = false }) {
    const random = makeRandom(seed);
    return repeat(rows, (row) => {
        const scale = size * (1 + row * 0.22);
        const count = Math.ceil((to - from) / (scale * 1.15));
        return repeat(count, (i) => {
            const x = from + (i + (row % 2) / 2 + (random() - 0.5) * 0.4) * scale * 1.15;
            const top = y + row * scale * 0.72 + (random() - 0.5) * scale * 0.34;
            return backOfHead(x, top, scale, grounds[Math.floor(random() * grounds.length)], hasHelmets ? 'helmet' : coverings[Math.floor(random() * 5)]);
        });
    });
}

const coverings = ['cap', 'hat', 'hair', 'hair', 'white hair'];

function backOfHead(x, y, size, coat, covering) {
    const r = size * 0.25;
    const thin = Math.max(2.5, size * 0.035);
    const edge = coat === ink ? colours.light : ink;
    const shoulders = curve([[x - size * 0.56, y + size * 1.7], [x - size * 0.52, y + size * 0.62], [x - size * 0.2, y + size * 0.36],
        [x + size * 0.2, y + size * 0.36], [x + size * 0.52, y + size * 0.62], [x + size * 0.56, y + size * 1.7]], { step: 5 });
    const cap = (colour) => blob([[x - r * 1.25, y - r * 0.1], [x - r, y - r * 0.95], [x, y - r * 1.25], [x + r, y - r * 0.95],
        [x + r * 1.25, y - r * 0.1], [x, y + r * 0.12]], colour, thin);
    const hat = (colour = ink, edge = 0) => box(x - r * 0.95 - edge, y - r * 1.35 - edge, r * 1.9 + edge * 2, r * 1.1 + edge, colour, 0) +
        line([[x - r * 1.5 - edge, y - r * 0.25], [x + r * 1.5 + edge, y - r * 0.25]], thin * 2.4 + edge * 2, colour);
    const covers = { cap: () => cap(colours.soft), helmet: () => cap('#6E7A5E'), hat };
    // Black heads would melt into the black coats behind them.
    const rim = disc(x, y, r + thin * 1.5, colours.light, 0) + (covering === 'hat' ? hat(colours.light, thin) : '');
    return fill(shoulders, coat) + stroke(shoulders, thin, edge) + rim +
        box(x - r * 0.42, y + r * 0.5, r * 0.84, r * 1.1, colours.light, thin) +
        disc(x, y, r, covering === 'white hair' ? colours.light : ink, thin) + (covers[covering]?.() ?? '');
}

// A house front with rows of windows.
export function house(x, base, wide, tall, { columns = 4, floors = 3, ground = colours.light, window = ink, roof = 0, roofGround = ink } = {}) {
    const top = base - tall;
    const [stepX, stepY] = [wide / (columns + 0.4), tall / (floors + 0.35)];
    const windows = repeat(floors, (floor) => repeat(columns, (column) =>
        box(x + stepX * (column + 0.42), top + stepY * (floor + 0.38), stepX * 0.52, stepY * 0.56, window, 2)));
    const gable = roof ? shape([[x - 8, top], [x + wide * 0.14, top - roof], [x + wide * 0.86, top - roof], [x + wide + 8, top]], roofGround) : '';
    return box(x, top, wide, tall, ground) + windows + gable;
}

export function bareTree(x, base, tall, seed = 1) {
    const random = makeRandom(seed);
    const grow = (from, angle, length, width) => {
        const to = [from[0] + Math.sin(angle) * length, from[1] - Math.cos(angle) * length];
        const limb = stroke(curve([from, [(from[0] + to[0]) / 2 + (random() - 0.5) * length * 0.12, (from[1] + to[1]) / 2], to], { step: 4 }),
            width, ink, { widthAt: (t) => 1.1 - t * 0.5 });
        if (width < 2.2) return limb;
        return limb + [-1, 1].map((side) => grow(to, angle + side * (0.28 + random() * 0.34), length * (0.62 + random() * 0.18), width * 0.6)).join('');
    };
    return grow([x, base], 0, tall * 0.34, tall * 0.05);
}

export function pine(x, base, tall, ground = ink, edge = colours.light) {
    const tier = (top, half, y) => shape([[x, top], [x + half, y], [x - half, y]], ground, 3, edge);
    return box(x - tall * 0.03, base - tall * 0.16, tall * 0.06, tall * 0.16, ink, 0) +
        tier(base - tall * 0.55, tall * 0.25, base - tall * 0.12) + tier(base - tall * 0.78, tall * 0.2, base - tall * 0.38) + tier(base - tall, tall * 0.14, base - tall * 0.62);
}

export function flag(x, y, tall, colour = colours.kastmoor, wide = tall * 0.66) {
    const edge = (at) => curve([[x + 2, at], [x + wide * 0.3, at + tall * 0.05], [x + wide * 0.7, at - tall * 0.05], [x + wide, at]], { step: 5 });
    const cloth = [...edge(y - tall), ...edge(y - tall * 0.52).reverse()];
    return line([[x, y], [x, y - tall * 1.03]], 6) + fill(cloth, colour) + stroke(cloth, 4.5, ink, { closed: true });
}

export const lamp = (x, base, tall, { glow = colours.brass, post = ink } = {}) => line([[x, base], [x, base - tall * 0.84]], 8, post) +
    line([[x - 16, base], [x + 16, base]], 12, post) +
    shape([[x - 13, base - tall * 0.84], [x - 19, base - tall * 0.97], [x + 19, base - tall * 0.97], [x + 13, base - tall * 0.84]], glow, 4, post) +
    shape([[x - 23, base - tall * 0.97], [x, base - tall * 1.04], [x + 23, base - tall * 0.97]], post, 3, post);

// One of the icons, as a silhouette around its middle.
export const icon = (name, x, y, size, colour = ink) =>
    `<svg x="${x - size / 2}" y="${y - size / 2}" width="${size}" height="${size}" viewBox="0 0 512 512" color="${colour}">${findGameIcon(name)}</svg>`;

// Smoke as overlapping puffs that grow as they drift.
export function smoke(x, y, { puffs = 9, drift = [34, -14], size = 16, ground = colours.light, seed = 3 } = {}) {
    const random = makeRandom(seed);
    const spots = Array.from({ length: puffs }, (_, i) => [x + drift[0] * i + (random() - 0.5) * 12, y + drift[1] * i + (random() - 0.5) * 14, size * (1 + i * 0.24)]);
    return spots.map(([px, py, r]) => disc(px, py, r, ground, 8)).join('') + spots.map(([px, py, r]) => disc(px, py, r, ground, 0)).join('');
}

export const birds = (spots, colour = ink) => spots.map(([x, y, size]) =>
    bend([[x - size, y - size * 0.3], [x - size * 0.4, y - size * 0.5], [x, y]], 3.5, colour) + bend([[x, y], [x + size * 0.4, y - size * 0.5], [x + size, y - size * 0.3]], 3.5, colour)).join('');

export function falling(count, seed, draw) {
    const random = makeRandom(seed);
    return repeat(count, () => draw(random() * 1600, random() * 900, random()));
}

// A range of hills along the horizon, closed at `base`.
export function hills(base, height, reach, seed, ground, width = 5) {
    const top = Array.from({ length: 54 }, (_, i) => [i * 32 - 40, base - height * (0.55 + 0.45 * noise(i * 32 / reach, 0.5, seed)) - 6 * noise(i * 0.7, 4.5, seed)]);
    const ridge = curve(top, { step: 8 });
    return fill([...ridge, [1700, base + 20], [-60, base + 20]], ground) + (width ? stroke(ridge, width, ink, { seed }) : '');
}

// Short level strokes that make a surface water.
export function water(top, bottom, seed, colour, count = 90) {
    const random = makeRandom(seed);
    return repeat(count, () => {
        const depth = random() ** 1.4;
        const [x, y, length] = [random() * 1700 - 50, top + depth * (bottom - top), 14 + depth * 80];
        return bend([[x, y], [x + length * 0.5, y + 2 + depth * 5], [x + length, y]], 1.5 + depth * 3, colour);
    });
}

export const frame = (drawing, [width, height]) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;

export { colours };
