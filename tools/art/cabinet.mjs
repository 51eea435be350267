// The frame around a minister's portrait, and the Assembly seen from above: a
// seat for each vote that a composition of the story counts, marked as its legend is.
import path from 'node:path';
import { colours } from './ink.mjs';
import { frame } from './pen.mjs';
import { renderPicture } from './render.mjs';
import { readStory } from './story.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs'];

const { ink, light, line, kastmoor } = colours;

const disc = (x, y, radius, ground, more = '') => `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="${radius}" fill="${ground}" ${more}/>`;
const full = (x, y) => disc(x, y, 8.6, kastmoor);
const ring = (x, y) => disc(x, y, 7.4, light, `stroke="${ink}" stroke-width="2.2"`);

// Solid for the president, ringed against, pale while undecided.
const seats = {
    seat_full: full,
    seat_dot: (x, y) => full(x, y) + disc(x, y, 3.3, light),
    seat_bar: (x, y) => full(x, y) + `<path d="M${x - 4.7},${y}h9.4" stroke="${light}" stroke-width="3.1"/>`,
    seat_away: (x, y) => disc(x, y, 7.6, 'none', `stroke="${line}" stroke-width="1.8"`),
    seat_ring: ring,
    seat_pip: (x, y) => ring(x, y) + disc(x, y, 2.9, ink),
    seat_cross: (x, y) => ring(x, y) + `<path d="M${x - 3},${y - 3}l6,6m0,-6l-6,6" stroke="${ink}" stroke-width="1.8"/>`,
};

export function jobs() {
    return [
        { files: ['Interface/portrait_frame.png'] },
        ...Object.keys(seats).map((seat) => ({ files: [`loadable/Connections/${seat}.png`], seat })),
        ...readCompositions().map(({ image, parts }) => ({ files: [`loadable/Connections/${image}.png`], parts })),
    ];
}

export function make({ files: [file], seat, parts }, root) {
    const target = path.join(root, file);
    if (seat) renderPicture(frame(seats[seat](10, 10), [20, 20]), target, 60);
    else if (parts) renderPicture(frame(`<g transform="translate(230 253)">${drawAssembly(parts)}</g>`, [460, 264]), target, 1160);
    else renderPicture(frame(drawFrame(), [172, 126]), target, 516);
}

// How many sit where, in the order of the legend.
function readCompositions() {
    return [...readStory().matchAll(/<Composition\s[^>]*ImageName="(\w+)"[^>]*>(.*?)<\/Composition>/gs)].map(([, image, slots]) => ({
        image,
        parts: [...slots.matchAll(/Group_\d_Value="(\d+)"\s+Group_\d_Icon="(\w+)"/g)].map(([, count, seat]) => [seat, Number(count)]),
    }));
}

// Five rows in a half-circle, filled from the left door to the right one. A dashed line marks the majority.
function drawAssembly(parts) {
    const marks = parts.flatMap(([seat, count]) => Array(count).fill(seats[seat]));
    const radii = [104, 132, 160, 188, 216];
    const whole = radii.reduce((sum, radius) => sum + radius);
    const counts = radii.map((radius) => Math.round(marks.length * radius / whole));
    counts[4] += marks.length - counts.reduce((sum, count) => sum + count);
    const places = radii.flatMap((radius, row) => Array.from({ length: counts[row] }, (_, i) => {
        const angle = Math.PI * (1 - i / Math.max(counts[row] - 1, 1));
        return { angle, radius, x: Math.cos(angle) * radius, y: -Math.sin(angle) * radius };
    })).sort((a, b) => b.angle - a.angle || a.radius - b.radius);
    const majority = Math.floor(marks.length / 2) + 1;
    return `<path d="M0,-88V-230" stroke="${ink}" stroke-width="1" stroke-dasharray="4 4"/>` +
        `<text x="0" y="-236" text-anchor="middle" font-family="Rubik" font-weight="700" font-size="16" fill="${ink}">${majority}</text>` +
        places.map(({ x, y }, i) => marks[i](x, y)).join('');
}

// Light wood with mitred corners around a pale ground.
function drawFrame() {
    const edge = `stroke="${ink}" stroke-width="2"`;
    const grain = [5, 9].map((inset) => `<rect x="${inset}" y="${inset}" width="${172 - 2 * inset}" height="${126 - 2 * inset}" fill="none" stroke="#A8834C" stroke-width="1"/>`);
    return `<linearGradient id="ground" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#D9CDB2"/><stop offset="1" stop-color="${light}"/></linearGradient>` +
        `<rect x="1" y="1" width="170" height="124" fill="#C9A872" ${edge}/>${grain.join('')}` +
        `<path d="M1,1L13,13M171,1L159,13M1,125L13,113M171,125L159,113" ${edge}/>` +
        `<rect x="13" y="13" width="146" height="100" fill="url(#ground)" ${edge}/>`;
}
