// Draws the people of cast.json, and the layers that the player puts a
// president together from. All share one canvas, so layers can be stacked.
import fs from 'node:fs';
import path from 'node:path';
import * as parts from './node_modules/@dicebear/notionists/lib/components/index.js';
import { attires } from './attires.mjs';
import { engrave } from './engrave.mjs';
import { embed, renderPicture, writePixels } from './render.mjs';
import { readStory } from './story.mjs';

export const sources = ['attires.mjs', 'engrave.mjs', 'render.mjs'];

// Where each part lies on the canvas, from the back to the front.
const places = {
    base: [531, 487], body: [178, 1057], hair: [266, 207], lips: [791, 871], beard: [653, 805],
    nose: [901, 668], eyes: [610, 680], glasses: [610, 680], brows: [774, 657],
};
// This hair is drawn in single strokes and needs something white behind them.
const lightHair = 42;
const lightHairFill = '<path d="M340,490L303,430L308,364L372,316L480,268L524,284L520,198L558,174L622,169L690,160L754,180L810,204L836,231L852,290L850,362L876,400L834,484Z" fill="#fff"/>';

const plainFace = { base: 1, lips: 20, nose: 3, eyes: 2, brows: 3 };

const readCast = () => JSON.parse(fs.readFileSync(new URL('cast.json', import.meta.url), 'utf8'));

export function jobs() {
    const { people, player } = readCast();
    const inArticles = new Set(readStory().match(/(?<=CodexImageName=")\w+/g));
    const portrait = (name, looks, ...folders) =>
        ({ files: folders.map((folder) => `loadable/${folder}/${name}.png`), looks });
    return [
        ...Object.entries(people).map(([name, looks]) =>
            portrait(name, { ...plainFace, ...looks }, 'Portraits', 'Codex Entries')),
        ...Object.entries(people).filter(([name]) => inArticles.has(name)).map(([name, looks]) =>
            ({ ...portrait(name, { ...plainFace, ...looks }, 'Engravings'), isPrint: true })),
        { ...portrait('wall', {}, 'Engravings'), isPrint: true }, // behind the player's own president
        ...Object.entries(player).map(([name, looks]) => portrait(name, looks, 'Character Customization')),
    ];
}

export function make({ files, looks, isPrint }, root) {
    const drawing = drawPerson(looks);
    if (isPrint) fs.writeFileSync(path.join(root, files[0]), writePixels(engrave(drawSitter(drawing), { width: 864 })));
    else files.forEach((file) => renderPicture(drawing, path.join(root, file), 512));
}

// Before a wall that is darker around the head.
const drawSitter = (drawing) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1600 900">
    <radialGradient id="wall" gradientUnits="userSpaceOnUse" cx="800" cy="470" r="900"><stop stop-color="#a49882"/><stop offset="1" stop-color="#efe6d2"/></radialGradient>
    <rect width="1600" height="900" fill="url(#wall)"/>${embed(drawing, { left: 290, top: 0, width: 1020, height: 1020 })}</svg>`;

export const drawCastMember = (name) => drawPerson({ ...plainFace, ...readCast().people[name] });

export function drawPerson(looks) {
    const drawing = Object.keys(places).filter((part) => looks[part])
        .map((part) => `<g transform="translate(${places[part]})">${drawPart(part, looks)}</g>`);
    return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1744 1744" fill="none">${drawing.join('')}</svg>`;
}

function drawPart(part, looks) {
    const own = part === 'body' && attires[looks.body];
    const drawing = parts[part][`variant${String(own ? own.over : looks[part]).padStart(2, '0')}`]({}, {});
    if (own) return drawing + own.drawing;
    if (part === 'hair' && looks.hair === lightHair) return lightHairFill + drawing;
    // White hair is the dark one's outline.
    if (part === 'hair' && looks.whiteHair) {
        return drawing.replaceAll('fill="#000"', 'fill="#fff" stroke="#000" stroke-width="14" stroke-linejoin="round"');
    }
    return drawing;
}
