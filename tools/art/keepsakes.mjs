// Small things to turn in one's hand, put together from two kinds of pieces: an outline turned about an axis, and a flat
// outline with a thickness. Each side has a place of its own on one sheet, where the pen draws it. Out come the mesh, the
// sheet, the asset, and the picture of the thing as it rests: the same faces, seen flat.
import fs from 'node:fs';
import path from 'node:path';
import { colours, curve, stroke } from './ink.mjs';
import { blob, disc, icon, line, shape } from './pen.mjs';
import { readPixels, renderPicture, writePixels } from './render.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs', 'icons.mjs'];

const unitsOnSheet = 200; // for each unit of the thing
const sheetWidth = 2048;
const gap = 8;
const pen = 5;
const { kastmoor, vexla, brass, light, ink, soft, paper } = colours;
const [tin, iron, wood, glass] = ['#CFCABB', '#8C8577', '#B98F5E', '#9DB5AD'];

class Thing {
    points = [];
    faces = [];
    patches = [];
    next = { x: gap, y: gap, high: 0 };

    get sheetHeight() { return 2 ** Math.ceil(Math.log2(this.next.y + this.next.high + gap)); }

    // Room for a side on the sheet; gives the function that finds places in it, from the bottom left.
    addPatch(wide, tall, drawing) {
        const [width, height] = [wide * unitsOnSheet, tall * unitsOnSheet];
        const { next } = this;
        if (next.x + width + 2 * gap > sheetWidth) Object.assign(next, { x: gap, y: next.y + next.high + 2 * gap, high: 0 });
        const { x, y } = next;
        Object.assign(next, { x: x + width + 2 * gap, high: Math.max(next.high, height) });
        this.patches.push({ x, y, width, height, drawing });
        return (u, v) => [x + u * width, y + (1 - v) * height];
    }

    addPoint(place, onSheet) { return this.points.push([...place, ...onSheet]) - 1; }

    // Each side goes on to a radius and a height, and may have a ground and a drawing.
    turn(start, sides, place = (point) => point, steps = 32) {
        let from = start;
        for (const { to, ground = light, drawing = () => '' } of sides) {
            if (from[0] === 0 || to[0] === 0) this.addDisc(from, to, ground, drawing, place, steps);
            else this.addMantle(from, to, ground, drawing, place, steps);
            from = to;
        }
        return this;
    }

    addDisc([r0, y0], [r1, y1], ground, drawing, place, steps) {
        const radius = Math.max(r0, r1);
        const isBottom = r0 === 0;
        const at = this.addPatch(radius * 2, radius * 2, (w, h) =>
            `<rect width="${w}" height="${h}" fill="${ground}"/>${drawing(w, h)}${disc(w / 2, h / 2, w / 2 - 1, 'none', pen)}`);
        const middle = this.addPoint(place([0, isBottom ? y0 : y1, 0]), at(0.5, 0.5));
        const ring = Array.from({ length: steps }, (_, i) => {
            const angle = i / steps * 2 * Math.PI;
            const [x, z] = [Math.cos(angle), Math.sin(angle)];
            return this.addPoint(place([radius * x, isBottom ? y1 : y0, radius * z]), at(0.5 + x / 2, 0.5 + (isBottom ? -z : z) / 2));
        });
        ring.forEach((corner, i) => {
            const other = ring[(i + 1) % steps];
            this.faces.push(isBottom ? [middle, other, corner] : [middle, corner, other]);
        });
    }

    addMantle([r0, y0], [r1, y1], ground, drawing, place, steps) {
        const at = this.addPatch(2 * Math.PI * Math.max(r0, r1), Math.hypot(r1 - r0, y1 - y0), (w, h) =>
            `<rect x="-4" width="${w + 8}" height="${h}" fill="${ground}"/>${drawing(w, h)}` +
            line([[-6, 1], [w + 6, 1]], pen) + line([[-6, h - 1], [w + 6, h - 1]], pen));
        const ring = (radius, y, v) => Array.from({ length: steps + 1 }, (_, i) => {
            const angle = i / steps * 2 * Math.PI;
            return this.addPoint(place([radius * Math.cos(angle), y, radius * Math.sin(angle)]), at(i / steps, v));
        });
        const [low, high] = [ring(r0, y0, 0), ring(r1, y1, 1)];
        for (let i = 0; i < steps; ++i) this.faces.push([low[i], low[i + 1], high[i + 1], high[i]]);
    }

    // A counter-clockwise outline with a thickness. Its back (side -1) can be read, too.
    cut(outline, thick, { ground = light, rim = ground, drawing = () => '', place = (point) => point } = {}) {
        const [xs, ys] = [0, 1].map((axis) => outline.map((point) => point[axis]));
        const [left, low] = [Math.min(...xs), Math.min(...ys)];
        const [wide, tall] = [Math.max(...xs) - left, Math.max(...ys) - low];
        const triangles = cutIntoTriangles(outline);
        for (const side of [1, -1]) {
            const at = this.addPatch(wide, tall, (w, h) => `<rect width="${w}" height="${h}" fill="${ground}"/>` +
                `<g transform="translate(${w / 2} 0) scale(${side} 1) translate(${-w / 2} 0)">${drawing(w, h, side)}</g>` +
                stroke(outline.map(([x, y]) => [(x - left) / wide * w, (1 - (y - low) / tall) * h]), pen * 2, ink, { closed: true }));
            const corners = outline.map(([x, y]) => this.addPoint(place([x, y, -side * thick / 2]), at((x - left) / wide, (y - low) / tall)));
            for (const triangle of triangles) {
                const face = triangle.map((i) => corners[i]);
                this.faces.push(side > 0 ? face : face.reverse());
            }
        }
        const at = this.addPatch(1, thick, (w, h) => `<rect width="${w}" height="${h}" fill="${rim}"/>` +
            line([[0, 1], [w, 1]], pen) + line([[0, h - 1], [w, h - 1]], pen));
        outline.forEach((from, i) => {
            const to = outline[(i + 1) % outline.length];
            this.faces.push([[from, 0.5, 0], [to, 0.5, 0.5], [to, -0.5, 0.5], [from, -0.5, 0]].map(([point, side, u]) =>
                this.addPoint(place([...point, side * thick]), at(u, 0.5 - side))));
        });
        return this;
    }
}

// Of a counter-clockwise outline that may be hollow: ear by ear.
function cutIntoTriangles(outline) {
    const cross = (a, b, c) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
    const left = outline.map((_, i) => i);
    const triangles = [];
    while (left.length > 3) {
        const around = (i) => [left.at(i - 1), left[i], left[(i + 1) % left.length]];
        const ear = left.findIndex((_, i) => {
            const corners = around(i);
            const [a, b, c] = corners.map((corner) => outline[corner]);
            return cross(a, b, c) > 0 && !left.some((other) => !corners.includes(other) &&
                [[a, b], [b, c], [c, a]].every(([from, to]) => cross(from, to, outline[other]) >= 0));
        });
        if (ear < 0) break;
        triangles.push(around(ear));
        left.splice(ear, 1);
    }
    return [...triangles, left];
}

// --- the things

const arc = (x, y, radius, from, to, count = 14) => Array.from({ length: count }, (_, i) => {
    const angle = (from + (to - from) * i / (count - 1)) * Math.PI / 180;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
});
const letters = (text, x, y, size, colour = ink) =>
    `<text x="${x}" y="${y}" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="${size}" fill="${colour}">${text}</text>`;
const lying = ([x, y, z]) => [y, -x, z];
const rings = (count) => (w, h) => Array.from({ length: count }, (_, i) => disc(w / 2, h / 2, w * (0.2 + i * 0.06), 'none', 3, soft)).join('');

function makeKey() {
    const bow = curve([[0, 0.42], [0.3, 0.62], [0.34, 0.95], [0, 1.2], [-0.34, 0.95], [-0.3, 0.62]], { closed: true, step: 0.07 });
    const bit = [[0.05, -1.05], [0.42, -1.05], [0.42, -0.9], [0.28, -0.9], [0.28, -0.82], [0.42, -0.82], [0.42, -0.6], [0.05, -0.6]];
    const stem = [[0.07, -1.12], [0.07, 0.3], [0.13, 0.32], [0.13, 0.42], [0.07, 0.46], [0, 0.47]];
    return new Thing()
        .cut(bow, 0.12, { ground: brass, drawing: (w, h) => disc(w / 2, h * 0.42, w * 0.26, ink, 0) + icon('round-star', w / 2, h * 0.42, w * 0.34, brass) })
        .turn([0, -1.15], stem.map((to) => ({ to, ground: brass })), undefined, 14)
        .cut(bit, 0.08, { ground: brass });
}

function makeCup() {
    const handle = [...arc(0.8, 0.02, 0.38, -105, 105), ...arc(0.8, 0.02, 0.24, 105, -105)];
    return new Thing()
        .turn([0, -0.6], [
            { to: [0.42, -0.6], ground: light }, { to: [0.46, -0.52], ground: light }, { to: [0.72, 0.1], ground: light, drawing: (w, h) => `<rect y="${h * 0.2}" width="${w}" height="${h * 0.12}" fill="${kastmoor}"/>` },
            { to: [0.78, 0.6], ground: light }, { to: [0.72, 0.6], ground: light }, { to: [0.64, 0.06], ground: paper }, { to: [0.4, -0.44], ground: paper },
            { to: [0, -0.46], ground: paper, drawing: rings(5) }])
        .cut(handle, 0.12);
}

function makeBucket() {
    const hoop = (w, h) => `<rect y="${h * 0.2}" width="${w}" height="${h * 0.07}" fill="${iron}"/><rect y="${h * 0.72}" width="${w}" height="${h * 0.07}" fill="${iron}"/>`;
    return new Thing().turn([0, -0.8], [
        { to: [0.62, -0.8], ground: tin }, { to: [0.9, 0.7], ground: tin, drawing: (w, h) => hoop(w, h) + letters('CABINET', w * 0.25, h * 0.56, h * 0.2) + letters('CABINET', w * 0.75, h * 0.56, h * 0.2) },
        { to: [0.95, 0.74], ground: iron }, { to: [0.86, 0.74], ground: iron }, { to: [0.6, -0.66], ground: '#B9B4A6' }, { to: [0, -0.68], ground: glass, drawing: rings(4) }]);
}

function makeRail() {
    const profile = [[-0.42, -0.55], [0.42, -0.55], [0.42, -0.47], [0.07, -0.38], [0.07, 0.22], [0.22, 0.3], [0.22, 0.48], [0.16, 0.54],
        [-0.16, 0.54], [-0.22, 0.48], [-0.22, 0.3], [-0.07, 0.22], [-0.07, -0.38], [-0.42, -0.47]];
    return new Thing().cut(profile, 1.7, { ground: iron, rim: '#A79F8F' });
}

function makeSpoon() {
    const outline = curve([[0, -1.2], [0.34, -1.0], [0.4, -0.62], [0.16, -0.3], [0.07, 0], [0.08, 0.7], [0.16, 1.05], [0, 1.2], [-0.16, 1.05], [-0.08, 0.7],
        [-0.07, 0], [-0.16, -0.3], [-0.4, -0.62], [-0.34, -1.0]], { closed: true, step: 0.09 });
    return new Thing().cut(outline, 0.1, { ground: tin, drawing: (w, h) =>
        `<ellipse cx="${w / 2}" cy="${h * 0.76}" rx="${w * 0.34}" ry="${h * 0.13}" fill="#A9A494" stroke="${ink}" stroke-width="4"/>` + letters('40', w / 2, h * 0.1, w * 0.2) });
}

function makePen() {
    return new Thing().turn([0, -1.3], [
        { to: [0.05, -1.1], ground: brass }, { to: [0.13, -0.78], ground: brass, drawing: (w, h) => line([[w / 4, h], [w / 4, h * 0.3]], 4) },
        { to: [0.17, -0.74], ground: ink }, { to: [0.2, 0.1], ground: '#2E2A25' }, { to: [0.22, 0.1], ground: brass }, { to: [0.22, 0.2], ground: brass },
        { to: [0.21, 1.1], ground: '#2E2A25', drawing: (w, h) => letters('Q.', w / 2, h * 0.5, w * 0.16, brass) }, { to: [0.12, 1.22], ground: ink }, { to: [0, 1.24], ground: brass }], lying, 24);
}

function makeGlasses() {
    return new Thing()
        .turn([0, -0.9], [{ to: [0.52, -0.9], ground: glass }, { to: [0.58, -0.86], ground: brass }, { to: [0.58, -0.5], ground: brass },
            { to: [0.46, -0.4], ground: kastmoor }, { to: [0.4, 0.4], ground: kastmoor, drawing: (w, h) => Array.from({ length: 12 }, (_, i) => icon('round-star', w * (i + 0.5) / 12, h * (0.3 + 0.4 * (i % 2)), 20, brass)).join('') },
            { to: [0.38, 0.44], ground: brass }, { to: [0.38, 0.72], ground: brass }, { to: [0.3, 0.76], ground: ink }, { to: [0, 0.74], ground: glass }], lying, 30)
        .cut([[-0.1, 0.4], [0.1, 0.4], [0.1, 0.86], [0.02, 0.78], [-0.04, 0.9], [-0.1, 0.8]], 0.18, { ground: brass });
}

function makeTicket() {
    const print = (w, h, side) => `<rect x="${w * 0.05}" y="${h * 0.08}" width="${w * 0.9}" height="${h * 0.84}" fill="none" stroke="${kastmoor}" stroke-width="5"/>` +
        letters('QOLL TRAMWAYS', w / 2, h * 0.3, h * 0.14, kastmoor) + letters('4', w / 2, h * 0.68, h * 0.36) + letters('ONE RIDE · 17:50', w / 2, h * 0.86, h * 0.1) +
        disc(w * (0.5 + side * 0.36), h * 0.55, h * 0.08, ink, 0);
    return new Thing().cut([[-1.2, -0.62], [1.2, -0.62], [1.2, 0.62], [0.1, 0.62], [0, 0.57], [-0.1, 0.62], [-1.2, 0.62]], 0.03, { ground: paper, drawing: print });
}

// An outline that lies on the table, at a height.
const flatAt = (height) => ([x, y, z]) => [x, height - z, y];
const plate = (left, low, right, high, round = 0) => round === 0 ? [[left, low], [right, low], [right, high], [left, high]] :
    [[right, high, 0], [left, high, 90], [left, low, 180], [right, low, 270]].flatMap(([x, y, from]) =>
        arc(x + (x === left ? round : -round), y + (y === low ? round : -round), round, from, from + 90, 6));

// Rolled open as far as the last herring.
function makeTin() {
    const herring = (w, h) => (_, i) => {
        const [x, y, long, thick] = [w * 0.66, h * (0.2 + 0.2 * i), w * 0.3, h * 0.095];
        return blob([[x - long, y], [x - long * 0.5, y - thick], [x + long * 0.5, y - thick * 0.8], [x + long * 0.8, y], [x + long * 0.5, y + thick * 0.8], [x - long * 0.5, y + thick]], glass, 4) +
            shape([[x + long * 0.78, y], [x + long, y - thick], [x + long, y + thick]], glass, 4) + disc(x - long * 0.72, y - thick * 0.15, 4, ink, 0);
    };
    const label = (w, h) => `<rect x="3" y="3" width="${w - 6}" height="${h - 6}" fill="${vexla}"/>` + letters('MERROW HERRING', w / 2, h * 0.66, h * 0.42, light);
    return new Thing()
        .cut(plate(-1.15, -0.72, 1.15, 0.72, 0.3), 0.5, { ground: tin, rim: tin, place: flatAt(0) })
        .cut(plate(-1.05, -0.62, 1.05, 0.62, 0.22), 0.02, { ground: soft, place: flatAt(0.26), drawing: (w, h) => Array.from({ length: 4 }, herring(w, h)).join('') })
        .cut(plate(-0.8, -0.18, 0.8, 0.18), 0.02, { ground: vexla, place: ([x, y, z]) => [x, y, z - 0.73], drawing: label })
        .turn([0, -0.6], [{ to: [0.2, -0.6], ground: tin, drawing: rings(5) }, { to: [0.2, 0.6], ground: tin }, { to: [0, 0.6], ground: tin, drawing: rings(5) }],
            ([x, y, z]) => [x - 0.72, 0.42 - z, y], 20);
}

function makeCan() {
    const label = (w, h) => [0.25, 0.75].map((at) => letters('LAMP OIL', w * at, h * 0.5, h * 0.2, light) + letters('burns all night', w * at, h * 0.7, h * 0.11, light)).join('');
    const handle = [...arc(0, 0, 0.66, 0, 180), ...arc(0, 0, 0.58, 180, 0)];
    const foldedBack = ([x, y, z]) => [x, 0.42 + y * 0.35 - z * 0.94, y * 0.94 + z * 0.35];
    return new Thing()
        .turn([0, -1], [{ to: [0.66, -1], ground: tin, drawing: rings(4) }, { to: [0.7, -0.94], ground: tin }, { to: [0.7, -0.78], ground: tin },
            { to: [0.7, 0.2], ground: vexla, drawing: label }, { to: [0.7, 0.36], ground: tin }, { to: [0.4, 0.6], ground: tin }, { to: [0.4, 0.66], ground: iron },
            { to: [0.44, 0.66], ground: brass }, { to: [0.44, 0.84], ground: brass }, { to: [0, 0.84], ground: brass, drawing: (w, h) => letters('PORT QUILL', w / 2, h * 0.55, h * 0.12) }])
        .cut(handle, 0.08, { ground: iron, place: foldedBack });
}

function makeMatches() {
    const label = (w, h) => `<rect x="${w * 0.05}" y="${h * 0.08}" width="${w * 0.9}" height="${h * 0.84}" fill="${light}" stroke="${vexla}" stroke-width="6"/>` +
        icon('lighthouse', w * 0.5, h * 0.4, h * 0.5, vexla) + letters('GULL ROCKS', w / 2, h * 0.8, h * 0.14, vexla);
    const lastOne = ([x, y, z]) => [0.9 + x - y * 0.15, 0.22 - z, y];
    return new Thing()
        .cut(plate(-1, -0.6, 0.7, 0.6), 0.42, { ground: brass, rim: '#6A4B3A', place: flatAt(0) })
        .cut(plate(-0.98, -0.58, 0.68, 0.58), 0.02, { place: flatAt(0.22), ground: brass, drawing: label })
        .cut(plate(0.7, -0.54, 1.1, 0.54), 0.34, { ground: paper, rim: light, place: flatAt(0) })
        .cut(plate(-0.05, -0.35, 0.05, 0.75), 0.08, { ground: wood, place: lastOne })
        .cut(plate(-0.08, -0.55, 0.08, -0.35), 0.14, { ground: ink, place: lastOne });
}

const keepsakes = {
    Kastmoor: { Key: makeKey, Cup: makeCup, Bucket: makeBucket, Rail: makeRail, Spoon: makeSpoon, Pen: makePen, Glasses: makeGlasses, Ticket: makeTicket },
    Vexla: { Tin: makeTin, Can: makeCan, Matches: makeMatches },
};

// --- writing them

export const jobs = () => Object.entries(keepsakes).flatMap(([country, things]) => Object.keys(things).map((name) => {
    const record = `${country}_Keepsake_${name}`;
    return {
        country, name, record,
        files: [`loadable/Collection Items/${record}.png`, `loadable/Scene Collection Items/${record}.png`,
            `loadable/Scene Collection Items/${record}.mesh`, `loadable/Scene Collection Items/${record}.asset`],
    };
}));

export function make({ country, name, record, files }, root) {
    const thing = keepsakes[country][name]();
    const [tile, sheet, mesh, asset] = files.map((file) => path.join(root, file));
    const drawing = drawSheet(thing);
    renderPicture(drawing, sheet, sheetWidth / 2);
    fs.writeFileSync(mesh, writeMesh(thing));
    fs.writeFileSync(asset, `<Item collectionItemNameInDatabase="${record}" mesh="${files[2]}" picture="${files[1]}"/>\n`);
    fs.writeFileSync(tile, writePixels(drawAtRest(thing, readPixels(drawing, sheetWidth / 2))));
}

const drawSheet = (thing) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${sheetWidth} ${thing.sheetHeight}">` +
    `<rect width="${sheetWidth}" height="${thing.sheetHeight}" fill="${ink}"/>` + // seen from afar, sides take in what lies beside them
    thing.patches.map(({ x, y, width, height, drawing }) =>
        `<svg x="${x - 4}" y="${y - 4}" width="${width + 8}" height="${height + 8}" viewBox="-4 -4 ${width + 8} ${height + 8}">${drawing(width, height)}</svg>`).join('') + '</svg>';

function writeMesh({ points, faces, sheetHeight }) {
    const short = (number) => +number.toFixed(4);
    return points.map(([x, y, z, u, v]) => `point ${[x, y, z, u / sheetWidth, 1 - v / sheetHeight].map(short).join(' ')}\n`).join('') +
        'smooth\n' + faces.map((face) => `face ${face.join(' ')}\n`).join('');
}

// Pixel by pixel, the nearest face wins: a small picture needs no more.
function drawAtRest({ points, faces }, sheet) {
    const size = 384;
    const [yaw, pitch] = [-0.55, -0.5];
    const seen = points.map(([x, y, z]) => {
        const [across, deep] = [x * Math.cos(yaw) + z * Math.sin(yaw), -x * Math.sin(yaw) + z * Math.cos(yaw)];
        return [across, -(y * Math.cos(pitch) - deep * Math.sin(pitch)), y * Math.sin(pitch) + deep * Math.cos(pitch)];
    });
    const range = (axis) => [Math.min(...seen.map((p) => p[axis])), Math.max(...seen.map((p) => p[axis]))];
    const [[left, right], [top, bottom]] = [range(0), range(1)];
    const scale = size * 0.86 / Math.max(right - left, bottom - top);
    const at = ([x, y, z]) => [(x - (left + right) / 2) * scale + size / 2, (y - (top + bottom) / 2) * scale + size / 2, z];
    const pixels = Buffer.alloc(size * size * 4);
    const depths = new Float64Array(size * size).fill(Infinity);
    const sheetScale = sheet.width / sheetWidth;
    for (const face of faces) {
        for (let i = 1; i + 1 < face.length; ++i) {
            const corners = [face[0], face[i], face[i + 1]];
            paintTriangle(corners.map((corner) => at(seen[corner])), corners.map((corner) => points[corner].slice(3).map((place) => place * sheetScale)));
        }
    }
    return outline({ width: size, height: size, pixels });

    function paintTriangle([a, b, c], [ua, ub, uc]) {
        const area = (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
        if (Math.abs(area) < 1e-6) return;
        const span = (axis) => [Math.max(0, Math.floor(Math.min(a[axis], b[axis], c[axis]))), Math.min(size - 1, Math.ceil(Math.max(a[axis], b[axis], c[axis])))];
        const [[x0, x1], [y0, y1]] = [span(0), span(1)];
        for (let y = y0; y <= y1; ++y) for (let x = x0; x <= x1; ++x) {
            const toB = ((x - a[0]) * (c[1] - a[1]) - (y - a[1]) * (c[0] - a[0])) / area;
            const toC = ((b[0] - a[0]) * (y - a[1]) - (b[1] - a[1]) * (x - a[0])) / area;
            if (toB < -0.01 || toC < -0.01 || toB + toC > 1.01) continue;
            const mix = (of) => of[0] + (of[1] - of[0]) * toB + (of[2] - of[0]) * toC;
            const depth = mix([a[2], b[2], c[2]]);
            if (depth >= depths[y * size + x]) continue;
            depths[y * size + x] = depth;
            const place = [0, 1].map((axis) => Math.max(0, Math.round(mix([ua[axis], ub[axis], uc[axis]]))));
            const from = (Math.min(place[1], sheet.height - 1) * sheet.width + Math.min(place[0], sheet.width - 1)) * 4;
            sheet.pixels.copy(pixels, (y * size + x) * 4, from, from + 3);
            pixels[(y * size + x) * 4 + 3] = 255;
        }
    }
}

// A line of ink around everything that is drawn.
function outline({ width, height, pixels }) {
    const result = Buffer.from(pixels);
    const isDrawn = (x, y) => x >= 0 && y >= 0 && x < width && y < height && pixels[(y * width + x) * 4 + 3] > 0;
    const reach = 3;
    for (let y = 0; y < height; ++y) for (let x = 0; x < width; ++x) {
        if (isDrawn(x, y)) continue;
        let isEdge = false;
        for (let dy = -reach; dy <= reach && !isEdge; ++dy) for (let dx = -reach; dx <= reach && !isEdge; ++dx) {
            isEdge = dx * dx + dy * dy <= reach * reach && isDrawn(x + dx, y + dy);
        }
        if (isEdge) result.set([31, 27, 22, 255], (y * width + x) * 4);
    }
    return { width, height, pixels: result };
}
