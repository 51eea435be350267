// What comes and goes on the war map: small drawings that stand upright on a unit's foot, and the cut through a supply line.
import path from 'node:path';
import { bend, blob, colours, disc, frame, line, repeat, shape, smoke } from './pen.mjs';
import { renderPicture } from './render.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs'];

const { ink, light, soft, brass } = colours;
const sack = '#CDB98F';
const cloud = '#A79F90';
const danger = '#A3341F';

// Each picture: its drawing and that drawing's size.
const drawings = {
    dust: [drawDust, [520, 220]],
    smoke: [drawSmoke, [260, 420]],
    fortification: [drawSacks, [480, 190]],
    bomber: [() => drawPlane(light) + drawBombs(), [520, 400]],
    fighter: [() => drawPlane(brass), [520, 260]],
    parachute: [drawParachute, [460, 420]],
    cut: [drawCut, [200, 200]],
};

export const jobs = () => Object.keys(drawings).map((name) => ({ files: [`loadable/War/Units/${name}.png`], name }));

export function make({ files: [file], name }, root) {
    const [draw, size] = drawings[name];
    renderPicture(frame(draw(), size), path.join(root, file), size[0] / 2);
}

// Boots and wheels raise it on both sides; shots flash in it.
function drawDust() {
    const flash = (x, y, size) => shape(Array.from({ length: 12 }, (_, i) => {
        const [angle, reach] = [i / 6 * Math.PI, i % 2 ? size * 0.42 : size];
        return [x + Math.sin(angle) * reach, y - Math.cos(angle) * reach];
    }), brass, 5);
    return flash(74, 66, 46) + flash(452, 78, 38) +
        smoke(192, 158, { puffs: 5, drift: [-32, -4], size: 24, ground: light, seed: 5 }) +
        smoke(328, 158, { puffs: 5, drift: [32, -4], size: 24, ground: light, seed: 8 });
}

// It leans and grows as it rises.
function drawSmoke() {
    const puffs = [[96, 388, 20], [116, 352, 27], [104, 310, 33], [132, 268, 38], [120, 214, 44], [160, 160, 50], [146, 96, 56]];
    const rolls = puffs.map(([x, y, r]) => bend([[x - r * 0.5, y + r * 0.1], [x - r * 0.1, y + r * 0.45], [x + r * 0.45, y + r * 0.2]], 5, soft));
    return puffs.map(([x, y, r]) => disc(x, y, r, cloud, 9)).join('') + puffs.map(([x, y, r]) => disc(x, y, r, cloud, 0)).join('') + rolls.join('');
}

function drawSacks() {
    const row = (count, left, y) => repeat(count, (i) => {
        const [x, wide] = [left + i * 92, 46];
        return blob([[x - wide, y], [x - wide * 0.8, y - 27], [x, y - 33], [x + wide * 0.8, y - 27], [x + wide, y], [x + wide * 0.8, y + 24], [x, y + 29], [x - wide * 0.8, y + 24]], sack, 7) +
            bend([[x - wide * 0.5, y + 4], [x, y + 10], [x + wide * 0.5, y + 4]], 3.5, soft);
    });
    return row(4, 102, 68) + row(5, 56, 132);
}

// It flies to the right.
function drawPlane(ground) {
    const strut = (x) => line([[x, 74], [x - 10, 150]], 6);
    return shape([[52, 66], [92, 66], [118, 116], [70, 124]], ground, 8) +
        blob([[44, 126], [150, 98], [300, 92], [410, 108], [438, 134], [410, 160], [290, 172], [150, 160]], ground, 9) +
        disc(426, 134, 17, soft, 7) + line([[446, 84], [450, 184]], 9) +
        strut(230) + strut(350) +
        shape([[186, 62], [392, 54], [398, 74], [192, 82]], ground, 8) + shape([[170, 146], [382, 140], [388, 162], [176, 168]], ground, 8) +
        disc(288, 124, 15, soft, 6) + bend([[300, 176], [312, 206]], 7) + disc(316, 212, 14, ink, 5);
}

const drawBombs = () => [[222, 250, -8], [276, 296, 0], [234, 344, -4]].map(([x, y, lean]) =>
    blob([[x - 13, y - 16], [x + 13, y - 16], [x + 15, y + 8], [x + lean, y + 30], [x - 15, y + 8]], soft, 6) + line([[x - 14, y - 28], [x + 14, y - 28]], 7)).join('');

function drawParachute() {
    const seams = [30, 130, 230, 330, 430];
    const top = Array.from({ length: 13 }, (_, i) => [230 - Math.cos(i / 12 * Math.PI) * 200, 196 - Math.sin(i / 12 * Math.PI) * 182]);
    const hem = Array.from({ length: 15 }, (_, i) => [405 - i * 25, 196 - Math.sin((i + 1) / 4 % 1 * Math.PI) * 20]);
    return seams.map((x) => line([[x, 194], [230 + (x - 230) * 0.12, 412]], 4, soft)).join('') + shape([...top, ...hem], light, 8) +
        seams.slice(1, -1).map((x) => bend([[230 + (x - 230) * 0.2, 18], [230 + (x - 230) * 0.85, 96], [x, 192]], 4.5, soft)).join('');
}

// The line runs from left to right.
function drawCut() {
    const strokes = (width, colour) => [70, 130].map((x) => line([[x - 22, 172], [x + 22, 28]], width, colour)).join('');
    return strokes(46, light) + strokes(26, danger);
}
