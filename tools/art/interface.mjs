// Draws the grounds of the interface, and the pictures around the game itself.
import path from 'node:path';
import { colours, curve, fill, straight, stroke } from './ink.mjs';
import { drawMap } from './maps.mjs';
import { icon } from './pen.mjs';
import { drawCastMember } from './portraits.mjs';
import { embed, renderPicture } from './render.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs', 'maps.mjs', 'maps.json', 'portraits.mjs', 'attires.mjs', 'cast.json'];

const svg = (width, height, drawing) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`;
const softShadow = (blur) => `<filter id="soft" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${blur}"/></filter>`;

const pictures = {
    'Interface/sheet.png': { draw: drawSheet, width: 192 },
    'Interface/portrait_ground.png': { draw: drawPortraitGround, width: 512 },
    'Interface/hatch.png': { draw: drawHatch, width: 384 },
    'Interface/state_seal_kastmoor.png': { draw: () => drawStateSeal('REPUBLIC OF KASTMOOR · REPUBLIC OF KASTMOOR · ', 'capitol'), width: 880 },
    'Interface/state_seal_vexla.png': { draw: () => drawStateSeal('KINGDOM OF VEXLA · KINGDOM OF VEXLA · ', 'laurels'), width: 880 },
    'Interface/window_icon.png': { draw: drawWindowIcon, width: 128 },
    'Interface/rose.png': { draw: drawRose, width: 1024 },
    'Interface/workshop.png': { draw: drawWorkshopMark, width: 1024 },
    'Interface/menu_background.png': { draw: drawMenuBackground, width: 2560 },
    'Interface/menu_portrait.png': { draw: () => drawCastMember('teodor_vashk'), width: 1024 },
    'Interface/launch_desktop.png': { draw: () => drawLaunch(1920, 1080), width: 1920 },
    'Interface/launch_phone_wide.png': { draw: () => drawLaunch(2796, 1290), width: 2796 },
};

export const jobs = () => Object.keys(pictures).reverse().map((file) => ({ files: [file] }));

export function make({ files: [file] }, root) {
    renderPicture(pictures[file].draw(), path.join(root, file), pictures[file].width);
}

// Its corners keep their size, 80 pixels, while the middle stretches.
function drawSheet() {
    return svg(192, 192, softShadow(15) + '<rect x="68" y="72" width="56" height="80" fill="#000" fill-opacity="0.5" filter="url(#soft)"/>' +
        `<rect x="56.5" y="56.5" width="79" height="79" fill="${colours.light}" stroke="${colours.ink}" stroke-width="1"/>`);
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

// A state's seal: the watermark of its paper, its stamp. White, to be tinted.
function drawStateSeal(around, sign) {
    const ring = (radius, width) => `<circle cx="256" cy="256" r="${radius}" fill="none" stroke="#FFF" stroke-width="${width}"/>`;
    const letters = [...around].map((letter, i) => `<text x="256" y="56" transform="rotate(${i * 360 / around.length} 256 256)" ` +
        `text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="31" fill="#FFF">${letter}</text>`);
    return svg(512, 512, ring(248, 5) + ring(239, 1.6) + ring(180, 1.6) + ring(172, 4) + letters.join('') + icon(sign, 256, 256, 232, '#FFF'));
}

function drawWindowIcon() {
    return svg(128, 128, `<rect width="128" height="128" fill="${colours.kastmoor}"/>` +
        `<rect x="7" y="7" width="114" height="114" fill="none" stroke="${colours.light}" stroke-width="2.5"/>` +
        `<text x="64" y="99" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="98" fill="${colours.light}">V</text>`);
}

// The maps' compass, large and pale: people are laid out on it.
function drawRose() {
    const middle = 378;
    const ray = (turn, reach, half) => {
        const at = (angle, r) => [middle + Math.sin(angle) * r, middle - Math.cos(angle) * r];
        const [tip, left, right] = [at(turn, reach), at(turn - Math.PI / 4, half), at(turn + Math.PI / 4, half)];
        return fill([tip, left, [middle, middle]], '#F3ECDB') + fill([tip, right, [middle, middle]], '#D3C6A8') +
            `<path d="M${[tip, left, [middle, middle], right].join('L')}Z" fill="none" stroke="${colours.line}" stroke-width="1.2" stroke-linejoin="round"/>`;
    };
    const rays = (first, reach, half) => [0, 1, 2, 3].map((k) => ray((k + first) * Math.PI / 2, reach, half)).join('');
    return svg(756, 756, `<g opacity=".75"><circle cx="${middle}" cy="${middle}" r="172" fill="none" stroke="${colours.line}" stroke-width="1.4"/>` +
        `${rays(0.5, 150, 34)}${rays(0, 262, 44)}</g>`);
}

const words = (text, x, y, size, more = '') =>
    `<text x="${x}" y="${y}" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="${size}" fill="${colours.ink}" ${more}>${text}</text>`;
const doubleRule = (x, y, length, scale = 1) =>
    `<path d="M${x},${y}h${length}m${-length},${4 * scale}h${length}" stroke="${colours.ink}" stroke-width="${1.3 * scale}"/>`;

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
    const scale = width / 1700;
    const [left, top] = [width / 2 - 1040 * scale, height * 0.86 - 560 * scale];
    const size = Math.min(width / 6, height / 5);
    return svg(width, height, `<rect width="${width}" height="${height}" fill="${colours.sea}"/>` +
        embed(drawMap('Base', { isNamed: false }), { left, top, width: 1920 * scale, height: 1080 * scale }) +
        veil('mist', [[0, 1], [0.42, 1], [0.66, 0.72], [1, 0.25]], 'x1="0" y1="0" x2="0" y2="1"') +
        `<rect width="${width}" height="${height}" fill="url(#mist)"/>` +
        words('Velmarch', width / 2, height * 0.4, size, `letter-spacing="${-size / 60}"`) +
        doubleRule(width / 2 - size * 2, height * 0.4 + size * 0.42, size * 4, size / 130));
}
