// Turns drawings (SVG texts) into PNG files.
import { Resvg } from '@resvg/resvg-js';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

const package_ = (name) => path.join(path.dirname(fileURLToPath(import.meta.url)), 'node_modules', name);
const fonts = {
    fontFiles: [
        '@expo-google-fonts/lora/400Regular_Italic/Lora_400Regular_Italic.ttf',
        '@expo-google-fonts/playfair-display/700Bold/PlayfairDisplay_700Bold.ttf',
        '@expo-google-fonts/rubik/700Bold/Rubik_700Bold.ttf',
    ].map(package_),
    loadSystemFonts: false,
};

export function renderPicture(svg, file, width) {
    fs.writeFileSync(file, paint(svg, width));
}

// A drawing that is painted on its own sheet and then laid into another one. The
// renderer breaks down over clipped groups far outside of its sheet, which a
// drawing that is only shown in part may have.
export function embed(svg, { left, top, width, height }) {
    const picture = paint(svg, Math.round(width)).toString('base64');
    return `<image x="${left}" y="${top}" width="${width}" height="${height}" href="data:image/png;base64,${picture}"/>`;
}

function paint(svg, width) {
    const options = { font: fonts, logLevel: 'off', ...(width ? { fitTo: { mode: 'width', value: width } } : {}) };
    return new Resvg(svg, options).render().asPng();
}

// The rows of a hand-written table: columns parted by two or more blanks.
export function readTable(name) {
    const text = fs.readFileSync(new URL(name, import.meta.url), 'utf8');
    return text.split('\n').filter((line) => line.trim() && !line.startsWith('#'))
        .map((line) => line.trim().split(/\s{2,}/));
}
