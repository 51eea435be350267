// The hand that draws maps and scenes: lines that swell and tremble a little,
// always the same way for the same seed.

export const colours = {
    paper: '#EFE6D2', light: '#F7F1E3', ink: '#1F1B16', soft: '#5B5145', line: '#B9AB90',
    kastmoor: '#7A1F24', vexla: '#1F4A3D', brass: '#B08A3E',
    sea: '#C3D0C8', seaInk: '#7E958D', seaText: '#5F7A72', land: '#E7D3B1', quietLand: '#D9D2BD', river: '#7F9C95',
};

// Numbers from 0 to 1 that look drawn by lot.
export function makeRandom(seed) {
    let state = seed * 48271 % 2147483647 || 1;
    return () => {
        state = state * 16807 % 2147483647;
        return state / 2147483647;
    };
}

function lattice(x, y, seed) {
    let hash = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(seed, 982451653);
    hash = Math.imul(hash ^ (hash >>> 13), 1274126177);
    return ((hash ^ (hash >>> 16)) >>> 0) / 2147483647.5 - 1;
}

// Smooth noise over the plane, from -1 to 1.
export function noise(x, y, seed = 0) {
    const [column, row] = [Math.floor(x), Math.floor(y)];
    const ease = (t) => t * t * (3 - 2 * t);
    const [u, v] = [ease(x - column), ease(y - row)];
    const mix = (a, b, t) => a + (b - a) * t;
    return mix(mix(lattice(column, row, seed), lattice(column + 1, row, seed), u),
        mix(lattice(column, row + 1, seed), lattice(column + 1, row + 1, seed), u), v);
}

// Moves a point as ground that was crumpled: large shifts first, then smaller.
// Lines that meet before still meet after.
export function crumple([x, y], size, amount, seed, octaves = 5) {
    let [dx, dy] = [0, 0];
    for (let octave = 0, reach = size, strength = amount; octave < octaves; ++octave) {
        dx += noise(x / reach, y / reach, seed + octave * 2) * strength;
        dy += noise(x / reach, y / reach, seed + octave * 2 + 1) * strength;
        reach *= 0.47;
        strength *= 0.52;
    }
    return [x + dx, y + dy];
}

// A smooth curve through the points, as points about `step` apart.
export function curve(points, { closed = false, step = 6 } = {}) {
    const count = points.length;
    const at = (i) => closed ? points[(i + count) % count] : points[Math.min(Math.max(i, 0), count - 1)];
    const result = [];
    for (let i = 0; i < (closed ? count : count - 1); ++i) {
        const [a, b, c, d] = [at(i - 1), at(i), at(i + 1), at(i + 2)];
        const pieces = Math.max(1, Math.ceil(Math.hypot(c[0] - b[0], c[1] - b[1]) / step));
        for (let piece = 0; piece < pieces; ++piece) {
            const t = piece / pieces;
            result.push([0, 1].map((k) => 0.5 * (2 * b[k] + (c[k] - a[k]) * t +
                (2 * a[k] - 5 * b[k] + 4 * c[k] - d[k]) * t * t + (3 * b[k] - a[k] - 3 * c[k] + d[k]) * t ** 3)));
        }
    }
    return closed ? result : [...result, points[count - 1]];
}

export const straight = (from, to, step = 6) => curve([from, to], { step });

export const pathOf = (points, closed = false) =>
    'M' + points.map(([x, y]) => `${+x.toFixed(1)},${+y.toFixed(1)}`).join('L') + (closed ? 'Z' : '');

// A line of the pen as a filled shape: its width wavers, and runs out at the
// ends unless the line is closed. `widthAt` bends the width along the line (0 to 1).
export function stroke(points, width, colour = colours.ink, { closed = false, seed = 1, widthAt = null } = {}) {
    const count = points.length;
    if (count < 2) return '';
    const [left, right] = [[], []];
    let length = 0;
    for (let i = 0; i < count; ++i) {
        const before = points[closed ? (i + count - 1) % count : Math.max(i - 1, 0)];
        const after = points[closed ? (i + 1) % count : Math.min(i + 1, count - 1)];
        const [dx, dy] = [after[0] - before[0], after[1] - before[1]];
        const size = Math.hypot(dx, dy) || 1;
        length += size / 2;
        const t = i / (count - 1);
        const ends = closed ? 1 : Math.min(1, 0.35 + 5 * Math.min(t, 1 - t));
        const half = width / 2 * (widthAt ? widthAt(t) : ends) * (1 + 0.28 * noise(length / (width * 9), 0.5, seed));
        left.push([points[i][0] - dy / size * half, points[i][1] + dx / size * half]);
        right.push([points[i][0] + dy / size * half, points[i][1] - dx / size * half]);
    }
    const shape = closed ? pathOf(left, true) + pathOf(right.reverse(), true) : pathOf([...left, ...right.reverse()], true);
    return `<path d="${shape}" fill="${colour}"/>`;
}

export const fill = (points, colour, more = '') => `<path d="${pathOf(points, true)}" fill="${colour}" ${more}/>`;
