// Draws what the interface is built from: pieces whose corners keep their size
// while the middle stretches, the paper, and the pictures around the game itself.
import fs from 'node:fs';
import path from 'node:path';
import { colours, curve, fill, makeRandom, straight, stroke } from './ink.mjs';
import { drawMap } from './maps.mjs';
import { drawCastMember } from './portraits.mjs';
import { embed, renderPicture } from './render.mjs';

export const sources = ['ink.mjs', 'render.mjs', 'maps.mjs', 'maps.json', 'portraits.mjs', 'attires.mjs', 'cast.json'];

const svg = (width, height, drawing) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;
const box = (inset, size, more) =>
    `<rect x="${inset}" y="${inset}" width="${size - 2 * inset}" height="${size - 2 * inset}" ${more}/>`;

const softShadow = (blur) => `<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${blur}"/></filter>`;
const shadowUnder = (inset, size, { blur, drop, opacity, shrink = 0 }) => softShadow(blur) +
    `<rect x="${inset + shrink}" y="${inset + drop}" width="${size - 2 * (inset + shrink)}" height="${size - 2 * inset}" fill="#000" fill-opacity="${opacity}" filter="url(#soft)"/>`;

const sheetShadow = { blur: 15, drop: 16, opacity: 0.5, shrink: 12 };
const smallShadow = { blur: 6, drop: 8, opacity: 0.42, shrink: 6 };
const inkLine = `stroke="${colours.ink}" stroke-width="1"`;

// Each piece: its size, how far its frame reaches in from the edge (the corners'
// size), how much of that lies outside the piece (room for the shadow), its drawing.
// White ones are there to be tinted.
const pieces = {
    sheet: { size: 192, corner: 80, outside: 56, draw: (s) => shadowUnder(56, s, sheetShadow) + box(56.5, s, `fill="${colours.light}" ${inkLine}`) },
    panel: { size: 96, corner: 40, outside: 24, draw: (s) => shadowUnder(24, s, smallShadow) + box(24.5, s, `fill="${colours.light}" ${inkLine}`) },
    button: { size: 96, corner: 40, outside: 24, draw: (s) => shadowUnder(24, s, smallShadow) + box(24.5, s, `fill="#fff" ${inkLine}`) },
    button_line: { size: 96, corner: 40, outside: 24, draw: (s) => box(30.5, s, 'fill="none" stroke="#fff" stroke-width="1"') },
    shadow: { size: 192, corner: 80, outside: 56, draw: (s) => shadowUnder(56, s, sheetShadow) },
    outline: { size: 24, corner: 8, outside: 0, draw: (s) => box(0.5, s, 'fill="none" stroke="#fff" stroke-width="1"') },
    outline_thick: { size: 24, corner: 8, outside: 0, draw: (s) => box(1.5, s, 'fill="none" stroke="#fff" stroke-width="3"') },
    double_rule: { size: 8, corner: 0, outside: 0, draw: () => '<path d="M0,2.5H8M0,5.5H8" stroke="#fff" stroke-width="1"/>' },
};

const pictures = {
    'Interface/paper.png': { draw: drawPaper, width: 512 },
    'Interface/portrait_ground.png': { draw: drawPortraitGround, width: 512 },
    'Interface/hatch.png': { draw: drawHatch, width: 384 },
    'Interface/pin.png': { draw: drawPin, width: 160 },
    'Interface/pin_face.png': { draw: drawPinFace, width: 160 },
    'Interface/workshop.png': { draw: drawWorkshopMark, width: 1024 },
    'Interface/title.png': { draw: drawTitle, width: 1200 },
    'Interface/menu_background.png': { draw: drawMenuBackground, width: 2560 },
    'Interface/menu_portrait.png': { draw: () => drawCastMember('teodor_vashk'), width: 1024 },
    'Interface/launch_desktop.png': { draw: () => drawLaunch(1920, 1080), width: 1920 },
    'Interface/launch_phone.png': { draw: () => drawLaunch(1290, 2796), width: 1290 },
    'Interface/launch_phone_wide.png': { draw: () => drawLaunch(2796, 1290), width: 2796 },
};

export function jobs() {
    const table = Object.entries(pieces).map(([name, { corner, outside }]) => `${name}\t${corner}\t${outside}\n`).join('');
    return [
        ...Object.keys(pictures).reverse().map((file) => ({ files: [file] })),
        ...Object.keys(pieces).map((name) => ({ files: [`Interface/${name}.png`], piece: name })),
        { files: ['Interface/pieces.txt'], table },
    ];
}

export function make({ files: [file], piece, table }, root) {
    const target = path.join(root, file);
    if (table) return fs.writeFileSync(target, table);
    if (piece) {
        const { size, draw } = pieces[piece];
        return renderPicture(svg(size, size, draw(size)), target);
    }
    renderPicture(pictures[file].draw(), target, pictures[file].width);
}

// Short fibres on warm paper; the left edge meets the right one, the top the bottom.
function drawPaper() {
    const random = makeRandom(31);
    const fibres = Array.from({ length: 420 }, (_, i) => {
        const [x, y, angle, length] = [random() * 512, random() * 512, random() * 6.3, 3 + random() * 12];
        const tone = i % 2 ? '#FFFFFF' : '#A8946C';
        const line = `m${(Math.cos(angle) * length).toFixed(1)},${(Math.sin(angle) * length).toFixed(1)}`;
        return [-512, 0, 512].flatMap((dx) => [-512, 0, 512].map((dy) => [x + dx, y + dy]))
            .filter(([px, py]) => px > -20 && px < 532 && py > -20 && py < 532)
            .map(([px, py]) => `<path d="M${px.toFixed(1)},${py.toFixed(1)}${line.replace('m', 'l')}" stroke="${tone}" stroke-opacity=".22" stroke-width=".8"/>`).join('');
    });
    return svg(512, 512, `<rect width="512" height="512" fill="${colours.light}"/>${fibres.join('')}`);
}

// Over whatever is the enemy's, so that it can be told without its colour.
function drawHatch() {
    const lines = Array.from({ length: 64 }, (_, i) => `M${i * 9 - 192},192l192,-192`).join('');
    return svg(384, 192, `<path d="${lines}" stroke="#fff" stroke-width="2.2" stroke-opacity=".2" fill="none"/>`);
}

function drawPortraitGround() {
    return svg(512, 512, `<linearGradient id="g" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#D9CDB2"/><stop offset="1" stop-color="${colours.paper}"/></linearGradient>` +
        '<rect width="512" height="512" fill="url(#g)"/>');
}

// The round head of a token: the ring with its shadow, and the face to be tinted.
function drawPin() {
    return svg(160, 160, `${softShadow(6)}<ellipse cx="80" cy="94" rx="50" ry="48" fill="#000" fill-opacity=".45" filter="url(#soft)"/>` +
        `<circle cx="80" cy="78" r="60" fill="${colours.ink}"/><circle cx="80" cy="78" r="57" fill="${colours.light}"/>`);
}

function drawPinFace() {
    return svg(160, 160, '<circle cx="80" cy="78" r="51" fill="#fff"/>');
}

const words = (text, x, y, size, more = '') =>
    `<text x="${x}" y="${y}" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="${size}" fill="${colours.ink}" ${more}>${text}</text>`;
const doubleRule = (x, y, length, scale = 1) =>
    `<path d="M${x},${y}h${length}m${-length},${4 * scale}h${length}" stroke="${colours.ink}" stroke-width="${1.3 * scale}"/>`;

function drawTitle() {
    return svg(600, 210, words('Velmarch', 300, 122, 130, 'letter-spacing="-2"') + doubleRule(44, 172, 512));
}

// A lantern over a ledger: the mark of the workshop.
function drawWorkshopMark() {
    const ink = (points, width, seed) => stroke(curve(points, { step: 3 }), width, colours.ink, { seed });
    const circle = Array.from({ length: 120 }, (_, i) => [256 + Math.cos(i / 60 * Math.PI) * 150, 190 + Math.sin(i / 60 * Math.PI) * 150]);
    const rays = Array.from({ length: 24 }, (_, i) => {
        const angle = i / 12 * Math.PI;
        if (Math.sin(angle) > 0.55) return '';
        const at = (r) => [256 + Math.cos(angle) * r, 168 + Math.sin(angle) * r];
        return stroke(straight(at(i % 2 ? 92 : 84), at(i % 2 ? 112 : 126), 3), 4.5, colours.brass, { seed: i });
    });
    return svg(512, 460, stroke(circle, 5, colours.ink, { closed: true, seed: 3 }) + rays.join('') +
        fill([[222, 136], [290, 136], [300, 222], [212, 222]], colours.light) +
        ink([[226, 132], [286, 132]], 9, 1) + ink([[212, 224], [300, 224]], 11, 2) + ink([[226, 134], [214, 222]], 7, 3) + ink([[286, 134], [298, 222]], 7, 4) +
        ink([[228, 130], [238, 108], [274, 108], [284, 130]], 7, 5) + ink([[242, 106], [244, 86], [268, 86], [270, 106]], 5, 6) +
        `<path d="M256,156C276,182 274,204 256,208C238,204 238,182 256,156Z" fill="${colours.brass}" stroke="${colours.ink}" stroke-width="4"/>` +
        fill([[146, 262], [254, 246], [366, 262], [366, 286], [256, 272], [146, 286]], colours.light) +
        ink([[146, 264], [200, 244], [256, 262]], 7, 7) + ink([[256, 262], [312, 244], [366, 264]], 7, 8) +
        ink([[146, 264], [148, 288], [200, 268], [256, 286]], 6, 9) + ink([[256, 286], [312, 268], [364, 288], [366, 264]], 6, 10) + ink([[256, 262], [256, 286]], 5, 11) +
        words('The Velmarch Workshop', 256, 416, 34, 'letter-spacing="1"'));
}

const veil = (id, stops, direction = 'x1="0" y1="0" x2="1" y2="0"') => `<linearGradient id="${id}" ${direction}>` +
    stops.map(([offset, opacity]) => `<stop offset="${offset}" stop-color="${colours.light}" stop-opacity="${opacity}"/>`).join('') + '</linearGradient>';

function drawMenuBackground() {
    return svg(1920, 1080, drawMap('Base', { isNamed: true }) +
        veil('veil', [[0, 1], [0.3, 1], [0.4, 0.88], [0.52, 0.4], [0.66, 0]]) + '<rect width="1920" height="1080" fill="url(#veil)"/>');
}

// The country under mist, and the game's name above it.
function drawLaunch(width, height) {
    const isUpright = height > width;
    const scale = isUpright ? width * 1.15 / 1180 : width / 1700;
    const [left, top] = [width / 2 - 1040 * scale, height * (isUpright ? 0.7 : 0.86) - 560 * scale];
    const size = Math.min(width / 6, height / 5);
    return svg(width, height, `<rect width="${width}" height="${height}" fill="${colours.sea}"/>` +
        embed(drawMap('Base', { isNamed: false }), { left, top, width: 1920 * scale, height: 1080 * scale }) +
        veil('mist', [[0, 1], [0.42, 1], [0.66, 0.72], [1, 0.25]], 'x1="0" y1="0" x2="0" y2="1"') +
        `<rect width="${width}" height="${height}" fill="url(#mist)"/>` +
        words('Velmarch', width / 2, height * 0.4, size, `letter-spacing="${-size / 60}"`) +
        doubleRule(width / 2 - size * 2, height * 0.4 + size * 0.42, size * 4, size / 130));
}
