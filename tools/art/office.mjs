// What lies in the personnel office: orders on their ribbons, the cases of those to
// come, the photograph with its clip, the stamp and the seal.
import path from 'node:path';
import { bend, blob, box, colours, disc, group, line, shape } from './pen.mjs';
import { fill } from './ink.mjs';
import { renderPicture } from './render.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs'];

const { ink, soft, light, kastmoor, vexla, brass } = colours;
const metals = { gold: '#D2A648', silver: '#D3D2C6', iron: '#8D8F86', copper: '#BD7D50' };
const blue = '#2F5061';
const [lining, hollow, edge] = ['#D9CDB2', '#C6B68F', '#B3A27A'];
const wire = '#B9B4A4';

// An order is 160 wide and 220 high; its body hangs around this place, where the game lays the order's sign.
const [middleX, middleY] = [80, 154];

const around = (count, radii, turn = -90) => Array.from({ length: count }, (_, i) => {
    const angle = (turn + i * 360 / count) * Math.PI / 180;
    return [middleX + Math.cos(angle) * radii[i % radii.length], middleY + Math.sin(angle) * radii[i % radii.length]];
});
const crossCorners = [0, 90, 180, 270].flatMap((turn) => [[-12, -14], [-25, -47], [25, -47], [12, -14]].map(([x, y]) => {
    const angle = turn * Math.PI / 180;
    return [middleX + x * Math.cos(angle) - y * Math.sin(angle), middleY + x * Math.sin(angle) + y * Math.cos(angle)];
}));

const stripe = (x, wide, colour) => `<rect x="${x}" y="10" width="${wide}" height="100" fill="${colour}"/>`;
const cloth = (colour, ...stripes) => stripe(47, 66, colour) + stripes.map((each) => stripe(...each)).join('');

const orders = {
    drop: { metal: metals.silver, ribbon: cloth(brass, [53, 6, ink], [101, 6, ink]), body: (ground, colour) => shape(around(6, [49]), ground, 3.6, colour) },
    eight: { metal: metals.copper, ribbon: cloth(ink, [69, 22, light], [78, 4, ink]), body: (ground, colour) => shape(around(8, [47], -67.5), ground, 3.6, colour) },
    burst: { metal: metals.gold, ribbon: cloth(vexla, [53, 8, light], [99, 8, light]), body: (ground, colour) => shape(around(16, [51, 37]), ground, 3.6, colour) },
    disc: { metal: metals.iron, ribbon: cloth(light, [59, 12, kastmoor], [89, 12, kastmoor]), body: (ground, colour) => disc(middleX, middleY, 44, ground, 3.6, colour) },
    cross: { metal: metals.iron, ribbon: cloth(kastmoor, [76, 8, light]), body: (ground, colour) => shape(crossCorners, ground, 3.6, colour) },
    star: { metal: metals.gold, ribbon: cloth(blue, [72, 4, brass], [84, 4, brass]), body: (ground, colour) => shape(around(10, [52, 29]), ground, 3.6, colour) },
};
const ribbonCorners = [[47, 16], [113, 16], [113, 82], [80, 104], [47, 82]];

const things = {
    ...Object.fromEntries(Object.keys(orders).flatMap((name) => [
        [`order_${name}`, [() => drawOrder(orders[name]), [160, 220]]],
        [`case_${name}`, [() => drawCase(orders[name]), [160, 220]]],
    ])),
    photograph: [drawPhotograph, [346, 392]],
    nobody: [drawNobody, [282, 320]],
    clip: [drawClip, [64, 130]],
    stamp: [drawStamp, [176, 176]],
    seal: [drawSeal, [160, 190]],
    hatching: [drawHatching, [480, 20]],
};

export const jobs = () => Object.keys(things).map((thing) => ({ files: [`Interface/Office/${thing}.png`], thing }));

export function make({ files: [file], thing }, root) {
    const [draw, [width, height]] = things[thing];
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${draw()}</svg>`;
    renderPicture(svg, path.join(root, file), width * 2);
}

function drawOrder({ metal, ribbon, body }) {
    return `<clipPath id="ribbon"><path d="M47,16H113V82L80,104L47,82Z"/></clipPath><g clip-path="url(#ribbon)">${ribbon}</g>` +
        shape(ribbonCorners, 'none', 3.4) + box(40, 8, 80, 13, metal, 3.4) + disc(80, 106, 8, 'none', 3.2) +
        body(metal) + disc(middleX, middleY, 25, light, 2.8);
}

// The lid is open; what will lie in it has its place already.
function drawCase({ body }) {
    const place = ribbonCorners.map(([x, y]) => [80 + (x - 80) * 0.7, y + 10]);
    return box(24, 4, 112, 208, '#E3D3AE', 3, soft) + box(33, 13, 94, 190, lining, 2, soft) + fill(place, hollow) +
        `<g transform="translate(80 156) scale(.84) translate(-80 -154)">${body(hollow, edge)}</g>`;
}

// Snapshots have a deckled edge. The picture's place begins 32 from the left and the top.
function drawPhotograph() {
    const [wide, tall, depth] = [318, 356, 3.2];
    const side = (count, place) => Array.from({ length: count * 4 }, (_, i) => place(i / (count * 4), Math.abs(Math.sin(i / 4 * Math.PI)) * depth));
    const points = [...side(35, (t, out) => [t * wide, -out]), ...side(40, (t, out) => [wide + out, t * tall]),
        ...side(35, (t, out) => [wide - t * wide, tall + out]), ...side(40, (t, out) => [-out, tall - t * tall])];
    const outline = `M${points.map((point) => point.map((value) => (value + 14).toFixed(1)).join()).join('L')}Z`;
    return '<filter id="soft" x="-10%" y="-10%" width="120%" height="120%"><feGaussianBlur stdDeviation="5"/></filter>' +
        `<path d="${outline}" transform="translate(0 8)" opacity=".36" filter="url(#soft)"/>` +
        `<path d="${outline}" fill="#FDFAF1" stroke="${ink}" stroke-width="1.2"/>`;
}

// Whose picture can't be shown.
function drawNobody() {
    return `<rect width="282" height="320" fill="${lining}"/>` +
        blob([[20, 330], [34, 252], [100, 222], [141, 216], [182, 222], [248, 252], [262, 330]], hollow, 5, soft) +
        blob([[141, 78], [186, 98], [194, 150], [172, 204], [141, 218], [110, 204], [88, 150], [96, 98]], hollow, 5, soft);
}

// Only the wire that lies before the paper.
function drawClip() {
    const bent = 'M34,74V28C34,8 58,8 58,28V96C58,126 16,126 16,96V40';
    const drawn = (colour, width) => `<path d="${bent}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round"/>`;
    return drawn(ink, 7.4) + drawn(wire, 4);
}

// White, to be tinted; the affiliation's sign stands in its middle.
function drawStamp() {
    const ring = (radius, width) => `<circle cx="88" cy="88" r="${radius}" fill="none" stroke="#FFF" stroke-width="${width}"/>`;
    const letters = [...'PERSONNEL OFFICE · VELMARCH · '];
    return ring(82, 4.4) + ring(50, 2.2) + letters.map((letter, i) =>
        `<text x="88" y="26" transform="rotate(${i * 360 / letters.length} 88 88)" text-anchor="middle" font-family="Rubik" font-weight="700" font-size="17" fill="#FFF">${letter}</text>`).join('');
}

// Red wax on two ends of a ribbon.
function drawSeal() {
    const end = (turn) => group(shape([[-15, 0], [15, 0], [15, 92], [0, 80], [-15, 92]], vexla, 3.4) + line([[0, 6], [0, 74]], 2.6, light), 80, 84, 1, turn);
    const wax = Array.from({ length: 18 }, (_, i) => {
        const [angle, radius] = [i / 9 * Math.PI, i % 2 ? 62 : 68 - i % 5];
        return [80 + Math.cos(angle) * radius, 74 + Math.sin(angle) * radius];
    });
    const star = Array.from({ length: 10 }, (_, i) => {
        const [angle, radius] = [(i / 5 - 0.5) * Math.PI, i % 2 ? 13 : 31];
        return [80 + Math.cos(angle) * radius, 74 + Math.sin(angle) * radius];
    });
    return end(16) + end(-16) + blob(wax, '#9C2B30', 4) + disc(80, 74, 45, kastmoor, 3) + shape(star, '#9C2B30', 2.6) +
        bend([[36, 50], [50, 32], [72, 22]], 3.4, '#D98A83');
}

function drawHatching() {
    const strokes = Array.from({ length: 86 }, (_, i) => `M${i * 6 - 20},22L${i * 6 + 2},-2`);
    return `<path d="${strokes.join('')}" stroke="${ink}" stroke-width="2.6"/>`;
}
