// Turns drawings (SVG texts) into PNG files.
import { Resvg } from '@resvg/resvg-js';
import fs from 'node:fs';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { deflateSync } from 'node:zlib';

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
export const embed = (svg, place) => layIn(paint(svg, Math.round(place.width)), place);

export const layIn = (png, { left, top, width, height }) =>
    `<image x="${left}" y="${top}" width="${width}" height="${height}" href="data:image/png;base64,${png.toString('base64')}"/>`;

const paint = (svg, width) => render(svg, width).asPng();

function render(svg, width) {
    const options = { font: fonts, logLevel: 'off', ...(width ? { fitTo: { mode: 'width', value: width } } : {}) };
    return new Resvg(svg, options).render();
}

// For what is worked on pixel by pixel: four bytes each.
export function readPixels(svg, width) {
    const image = render(svg, width);
    return { width: image.width, height: image.height, pixels: image.pixels };
}

export function writePixels({ width, height, pixels }) {
    const rows = Buffer.alloc((width * 4 + 1) * height);
    for (let y = 0; y < height; ++y) pixels.copy(rows, y * (width * 4 + 1) + 1, y * width * 4, (y + 1) * width * 4);
    const header = Buffer.alloc(13);
    header.writeUInt32BE(width, 0);
    header.writeUInt32BE(height, 4);
    header.set([8, 6], 8); // eight bits each of red, green, blue and opacity
    return Buffer.concat([Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
        chunk('IHDR', header), chunk('IDAT', deflateSync(rows, { level: 9 })), chunk('IEND', Buffer.alloc(0))]);
}

function chunk(name, data) {
    const body = Buffer.concat([Buffer.from(name, 'latin1'), data]);
    const [length, sum] = [Buffer.alloc(4), Buffer.alloc(4)];
    length.writeUInt32BE(data.length);
    sum.writeUInt32BE(checksum(body));
    return Buffer.concat([length, body, sum]);
}

function checksum(bytes) {
    let sum = 0xffffffff;
    for (const byte of bytes) {
        sum ^= byte;
        for (let bit = 0; bit < 8; ++bit) sum = sum & 1 ? (sum >>> 1) ^ 0xedb88320 : sum >>> 1;
    }
    return (sum ^ 0xffffffff) >>> 0;
}

// The rows of a hand-written table: columns parted by two or more blanks.
export function readTable(name) {
    const text = fs.readFileSync(new URL(name, import.meta.url), 'utf8');
    return text.split('\n').filter((line) => line.trim() && !line.startsWith('#'))
        .map((line) => line.trim().split(/\s{2,}/));
}
