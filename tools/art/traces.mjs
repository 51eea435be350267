// What the story leaves on a drawn map for a while: each trace is a see-through
// picture of its own, no larger than what it shows.
import { colours, crumple, curve, fill, makeRandom, pathOf, stroke } from './ink.mjs';

// Left, top, width and height of the part of the map that a layer covers.
export function areaOf({ railways = [], fires = [], ice = [] }) {
    const points = [
        ...railways.flat().flatMap(([x, y]) => [[x - 10, y - 10], [x + 10, y + 10]]),
        ...fires.flatMap(([x, y]) => [[x - 12, y - 34], [x + 16, y + 8]]),
        ...ice.flatMap(({ around: [x, y], spread: [wide, high] }) => [[x - wide - 14, y - high - 12], [x + wide + 14, y + high + 12]]),
    ];
    const [left, top, right, bottom] = [0, 1, 0, 1].map((axis, i) => {
        const values = points.map((point) => point[axis]);
        return i < 2 ? Math.floor(Math.min(...values)) : Math.ceil(Math.max(...values));
    });
    return [left, top, right - left, bottom - top];
}

// Three logs, a flame and its smoke: a night watch, seen from far above.
export function drawFire([x, y], seed) {
    const at = (points) => points.map(([dx, dy]) => [x + dx, y + dy]);
    const flame = curve(at([[0, -13], [5, -5], [4, 1], [0, 2.5], [-4, 1], [-5, -4], [-2, -7]]), { closed: true, step: 1.5 });
    const heart = curve(at([[0, -7], [2.4, -2], [0, 1.4], [-2.4, -2]]), { closed: true, step: 1.5 });
    const smoke = curve(at([[1, -15], [5, -20], [1, -25], [7, -32]]), { step: 2 }).map((point) => crumple(point, 14, 3, seed, 2));
    return stroke(smoke, 2.2, colours.soft, { seed }) +
        stroke(at([[-8, 4], [0, 1.5], [8, 4.5]]), 3.4, colours.ink, { seed }) +
        stroke(at([[-7, 0.5], [0, 3], [7, 0]]), 3, colours.ink, { seed: seed + 1 }) +
        fill(flame, '#C4552D', `stroke="${colours.ink}" stroke-width="1.2"`) + fill(heart, '#EBC05B');
}

// Floes on the water, the larger ones toward the middle; none lies on land.
export function drawIce({ around: [x, y], spread: [wide, high], floes }, coasts, seed) {
    const random = makeRandom(seed);
    const shapes = [];
    for (let tries = 0; shapes.length < floes && tries < floes * 60; ++tries) {
        const [angle, reach] = [random() * Math.PI * 2, Math.sqrt(random())];
        const size = 9.5 - 5 * reach + 2 * random();
        const middle = [x + Math.cos(angle) * reach * wide, y + Math.sin(angle) * reach * high];
        const corners = Array.from({ length: 6 }, (_, i) => {
            const [turn, far] = [(i + random() * 0.6) * Math.PI / 3, size * (0.75 + 0.4 * random())];
            return [middle[0] + Math.cos(turn) * far, middle[1] + Math.sin(turn) * far * 0.7];
        });
        const isFree = shapes.every((other) => Math.hypot(other.middle[0] - middle[0], (other.middle[1] - middle[1]) * 1.4) > other.size + size);
        if (isFree && !corners.some((corner) => coasts.some((coast) => isInside(corner, coast)))) shapes.push({ middle, size, corners });
    }
    return shapes.map(({ corners }) => fill(corners, colours.light, `stroke="${colours.seaText}" stroke-width="1.3" stroke-linejoin="round"`) +
        `<path d="${pathOf([corners[1], corners[2], corners[3]].map(([cx, cy]) => [cx, cy + 2.2]))}" fill="none" stroke="${colours.seaInk}" stroke-width="1.6"/>`).join('');
}

// Pictures that no map has for itself.
export const pieces = { hatching: drawHatching, watch: drawWatch };

// Lines from one side to the other that go on in the next tile.
function drawHatching() {
    return '<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64" viewBox="0 0 128 128">' +
    Array.from({ length: 17 }, (_, i) => `<path d="M${i * 16 - 128},128l128,-128" stroke="#FFFFFF" stroke-width="3.2" stroke-linecap="square"/>`).join('') + '</svg>';
}

function drawWatch() {
    const numerals = ['XII', 'I', 'II', 'III', 'IIII', 'V', 'VI', 'VII', 'VIII', 'IX', 'X', 'XI'];
    return '<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="-128 -128 256 256">' +
        `<circle r="126" fill="${colours.light}"/><circle r="118" fill="none" stroke="${colours.ink}" stroke-width="2"/>` +
        Array.from({ length: 60 }, (_, i) => `<path d="M0,-118v${i % 5 ? 7 : 12}" stroke="${colours.ink}" stroke-width="${i % 5 ? 2 : 4}" transform="rotate(${i * 6})"/>`).join('') +
        numerals.map((numeral, i) => `<text y="-78" transform="rotate(${i * 30})" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="28" fill="${colours.ink}">${numeral}</text>`).join('') +
        `<circle r="9" fill="${colours.ink}"/></svg>`;
}

function isInside([x, y], shape) {
    return shape.reduce((inside, [ax, ay], i) => {
        const [bx, by] = shape[(i + 1) % shape.length];
        return (ay > y) !== (by > y) && x < (bx - ax) * (y - ay) / (by - ay) + ax ? !inside : inside;
    }, false);
}
