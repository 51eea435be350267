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
    const options = { font: fonts, logLevel: 'off', ...(width ? { fitTo: { mode: 'width', value: width } } : {}) };
    fs.writeFileSync(file, new Resvg(svg, options).render().asPng());
}

// The rows of a hand-written table: columns parted by two or more blanks.
export function readTable(name) {
    const text = fs.readFileSync(new URL(name, import.meta.url), 'utf8');
    return text.split('\n').filter((line) => line.trim() && !line.startsWith('#'))
        .map((line) => line.trim().split(/\s{2,}/));
}
