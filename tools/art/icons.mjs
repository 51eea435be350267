// Draws the icons of icons.txt: white on nothing, so that the game can tint them.
import fs from 'node:fs';
import path from 'node:path';
import { glyphs } from './glyphs.mjs';
import { readTable, renderPicture } from './render.mjs';

export const sources = ['glyphs.mjs'];

export function jobs() {
    return readTable('icons.txt').map(([name, drawing, colour = '#ffffff']) =>
        ({ files: [`loadable/${name}.png`], drawing, colour }));
}

export function make({ files: [file], drawing, colour }, root) {
    const body = glyphs[drawing] ?? findGameIcon(drawing);
    const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-16 -16 544 544" color="${colour}">${body}</svg>`;
    renderPicture(svg, path.join(root, file), 128);
}

let gameIcons;
export function findGameIcon(name) {
    gameIcons ??= JSON.parse(fs.readFileSync(
        new URL('node_modules/@iconify-json/game-icons/icons.json', import.meta.url), 'utf8')).icons;
    if (!gameIcons[name]) throw new Error(`no icon is called "${name}"; the names are those of game-icons.net`);
    return gameIcons[name].body;
}
