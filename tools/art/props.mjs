// What lies on the president's papers: each thing with its shadow, on nothing.
import path from 'node:path';
import { bend, colours, disc, frame, group, line, shape } from './pen.mjs';
import { curve, stroke } from './ink.mjs';
import { renderPicture } from './render.mjs';

export const sources = ['ink.mjs', 'pen.mjs', 'render.mjs'];

const { ink, brass } = colours;
const gold = '#D8B35C';

// Each picture: its drawing and that drawing's size. They are made twice as large, for sharp screens.
const props = {
    pen: [drawPen, [276, 116]],
    cup_ring: [drawCupRing, [150, 150]],
};

export const jobs = () => Object.keys(props).map((prop) => ({ files: [`Interface/${prop}.png`], prop }));

export function make({ files: [file], prop }, root) {
    const [draw, size] = props[prop];
    renderPicture(frame(draw(), size), path.join(root, file), size[0] * 2);
}

// Its point is at 10, 104; it leans to the right, as a hand holds it.
function drawPen() {
    const pen = shape([[0, 0], [46, -13], [62, -11], [62, 11], [46, 13]], gold, 3.4) + line([[3, 0], [40, 0]], 1.8) + disc(41, 0, 3.4, ink, 0) +
        shape([[60, -11], [104, -15], [104, 15], [60, 11]], ink, 3) +
        shape([[104, -17], [116, -17], [116, 17], [104, 17]], gold, 3) +
        shape([[116, -18], [300, -17], [338, -12], [348, 0], [338, 12], [300, 17], [116, 18]], '#2B2723', 3.6) +
        bend([[126, -9], [220, -10], [312, -7]], 3, '#7D756A');
    const shadow = '<path d="M0,0L46,-13L116,-18L300,-17L348,0L300,17L116,18L46,13Z"/>';
    return '<filter id="soft" x="-20%" y="-60%" width="140%" height="220%"><feGaussianBlur stdDeviation="3.4"/></filter>' +
        `<g filter="url(#soft)" opacity=".34">${group(shadow, 10, 105, 0.74, -11)}</g>` + group(pen, 10, 104, 0.74, -17);
}

function drawCupRing() {
    const circle = (count, radius, turn = 0) => Array.from({ length: count }, (_, i) =>
        [75 + Math.cos(i / 7 * Math.PI + turn) * radius, 75 + Math.sin(i / 7 * Math.PI + turn) * radius * 0.97]);
    return `<g opacity=".45">${stroke(curve(circle(14, 64), { closed: true }), 5, brass, { closed: true, seed: 4 })}` +
        `${stroke(curve(circle(9, 57, 0.8)), 2.2, brass, { seed: 9 })}</g>`;
}
