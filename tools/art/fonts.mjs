// Gathers the game's typefaces and lists them in fonts.txt.
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { readTable } from './render.mjs';

export const sources = ['fonts.txt'];

export function jobs() {
    const rows = readTable('fonts.txt').map(([family, style, source]) =>
        ({ family, style, source, file: path.basename(source) }));
    return [{ files: ['fonts/fonts.txt', ...rows.map(({ file }) => `fonts/${file}`)], rows }];
}

export function make({ rows }, root) {
    const packages = path.join(path.dirname(fileURLToPath(import.meta.url)), 'node_modules/@expo-google-fonts');
    for (const { source, file } of rows) {
        fs.copyFileSync(path.resolve(packages, source), path.join(root, 'fonts', file));
    }
    const table = rows.map(({ family, style, file }) => `${family}\t${style}\t${file}\n`).join('');
    fs.writeFileSync(path.join(root, 'fonts/fonts.txt'), table);
}
