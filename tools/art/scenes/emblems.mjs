// Flags, and what stands behind the player's president.
import { engrave } from '../engrave.mjs';
import { bend, box, colours, disc, falling, flat, frame, hills, icon, line, pine, repeat, shape, water } from '../pen.mjs';
import { embed, layIn, writePixels } from '../render.mjs';
import { drawHarbourMorning } from './cards.mjs';
import { drawParliamentSquare } from './prologue.mjs';

const { ink, light, paper, soft, kastmoor, vexla, brass, sea } = colours;
const dusk = '#D9CDB2';

const plain = (x, y, wide, tall, colour) => `<rect x="${x}" y="${y}" width="${wide}" height="${tall}" fill="${colour}"/>`;

export const drawKastmoorFlag = () => plain(0, 0, 900, 600, kastmoor) + plain(0, 430, 900, 60, light) + icon('round-star', 450, 220, 250, light);
export const drawVexlaFlag = () => plain(0, 0, 900, 600, vexla) + plain(0, 0, 270, 600, light) + icon('laurels', 580, 300, 330, light) + plain(126, 0, 18, 600, brass);
export const drawQdnFlag = () => plain(0, 0, 900, 600, '#3E5A6B') + repeat(9, (i) =>
    icon('round-star', 450 + Math.sin(i / 4.5 * Math.PI) * 175, 300 - Math.cos(i / 4.5 * Math.PI) * 175, 74, light)) + icon('wireframe-globe', 450, 300, 150, brass);
export const drawOrsundFlag = () => plain(0, 0, 900, 200, ink) + plain(0, 200, 900, 200, brass) + plain(0, 400, 900, 200, ink) + icon('sun', 450, 300, 190, light);
export const drawTelmarFlag = () => plain(0, 0, 900, 600, light) + `<path d="M0,0L420,300L0,600Z" fill="#7C5A6E"/>` + plain(420, 270, 480, 60, '#7C5A6E') + icon('anchor', 140, 300, 170, light);

// The picture of a story that can't be chosen.
export const drawLocked = (scene) => plain(0, 0, 1600, 900, dusk) + `<g opacity=".45">${scene}</g>` + disc(800, 450, 130, light, 7) + icon('padlock', 800, 446, 150, ink);

// The name on a newspaper, as wide as its page, with an engraving in its middle.
const print = (text, x, y, size, anchor, colour = ink) =>
    `<text x="${x}" y="${y}" text-anchor="${anchor}" font-family="Playfair Display" font-weight="700" font-size="${size}" fill="${colour}">${text}</text>`;
const engraved = (scene, [left, top, wide, tall], at, width, white) => {
    const whole = embed(frame(scene, [1600, 900]), { left: -left * 2, top: -top * 2, width: 3200, height: 1800 });
    const print = engrave(frame(whole, [wide * 2, tall * 2]), { width, pitch: 5.6, white, fineness: 4 });
    return layIn(writePixels(print), { left: at, top: 0, width, height: width * tall / wide });
};
export const drawGazette = () => print('The', 0, 208, 124, 'start') + print('Qoll', 290, 208, 220, 'start') + print('Gazette', 1824, 208, 220, 'end') +
    engraved(drawParliamentSquare(), [568, 22, 464, 642], 808, 208, 0.8);
export const drawHarbourVoice = () => print('Harbour', 0, 208, 220, 'start') + print('Voice', 1824, 208, 220, 'end') +
    engraved(drawHarbourMorning(), [1190, 118, 400, 400], 928, 288, 0.86);
export const drawCourant = () => print('The', 0, 208, 124, 'start') + print('Thursday', 290, 208, 176, 'start') + print('Courant', 1824, 208, 176, 'end');

// On the tab of a newspaper.
export const drawTab = (name, colour) => print(name, 180, 42, 40, 'middle', colour);

export function drawPlainGround() {
    return `<linearGradient id="ground" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${dusk}"/><stop offset="1" stop-color="${paper}"/></linearGradient>` +
        '<rect width="900" height="900" fill="url(#ground)"/>';
}

export function drawStudy() {
    const spines = [kastmoor, vexla, soft, brass, '#8E7A55', '#B9AB90', '#4F5F5B'];
    const shelf = (y, seed) => repeat(19, (i) => {
        const tall = 132 + (i * 37 + seed * 53) % 44;
        return box(34 + i * 44, y - tall, 40, tall, spines[(i * 5 + seed * 3) % 7], 3.5) + line([[44 + i * 44, y - tall + 24], [64 + i * 44, y - tall + 24]], 4, paper);
    }) + box(-10, y, 920, 22, '#9A7B52', 4);
    return flat('#7B6140') + [200, 424, 648, 872].map((y, i) => shelf(y, i + 1)).join('');
}

const windowPane = (view) => flat('#CDBE9C') + repeat(10, (i) => line([[i * 100, -10], [i * 100, 910]], 2.5, '#BFAE88')) +
    `<clipPath id="pane"><rect x="110" y="70" width="680" height="620"/></clipPath><g clip-path="url(#pane)">${view}</g>` +
    box(110, 70, 680, 620, 'none', 13) + line([[450, 76], [450, 684]], 10) + line([[116, 270], [784, 270]], 10) + box(80, 690, 740, 34, light, 6);

export const drawHarbourWindow = () => windowPane(flat('#E6DFC9') + disc(620, 330, 56, '#EBC98C', 0) + plain(0, 430, 900, 400, sea) + water(440, 700, 5, '#84A097', 60) +
    shape([[210, 480], [400, 480], [374, 528], [236, 528]], ink, 4) + shape([[300, 470], [300, 320], [390, 464]], light, 4) + shape([[288, 470], [288, 350], [226, 464]], kastmoor, 4) +
    shape([[600, 500], [616, 372], [650, 372], [666, 500]], light, 4) + box(612, 344, 42, 28, brass, 4) + shape([[560, 500], [720, 500], [760, 560], [520, 560]], soft, 4));

export const drawMountainWindow = () => windowPane(flat('#DDE0D2') + hills(430, 300, 170, 14, '#F3F0E4') + hills(560, 190, 230, 5, '#BCC7B4') +
    plain(0, 590, 900, 200, '#DCD9C4') + [170, 250, 330, 560, 640, 730].map((x, i) => pine(x, 700 - (i % 2) * 24, 170 + (i % 3) * 36)).join('') +
    falling(70, 8, (x, y, size) => disc(x, y, 2 + size * 3, '#FFFFFF', 0)));

// The country's flag, hung so that whoever stands before it leaves the star free.
export const drawBanner = () => flat('#D3C5A2') + shape([[130, -20], [770, -20], [770, 770], [450, 900], [130, 770]], kastmoor, 9) +
    plain(134, 560, 632, 84, light) + icon('round-star', 262, 170, 170, light) + line([[164, -20], [164, 750], [450, 866], [736, 750], [736, -20]], 6, brass);

export const drawWallpaper = () => flat('#A9B8A6') + repeat(7, (row) => repeat(7, (column) =>
    icon('laurels', column * 150 + (row % 2) * 75, row * 150 + 20, 84, row % 2 ? '#93A592' : '#C3CDBd'))) + box(-10, 720, 920, 200, '#E7DCC0', 6) + line([[-10, 750], [910, 750]], 4, '#B9AB90');

// A letter that waits for its last line. It has no ground: it lies on whatever paper is there.
export function drawLetter() {
    const written = (y, from, to) => bend([[from, y], [from + (to - from) * 0.3, y - 14], [from + (to - from) * 0.6, y - 10], [to, y - 26]], 5, soft);
    const letter = shape([[120, 330], [600, 262], [672, 744], [186, 812]], light, 7) +
        line([[196, 404], [400, 375]], 10) + repeat(5, (row) => written(482 + row * 52, 208 + row * 8, (row === 4 ? 380 : 574) + row * 8)) +
        disc(560, 690, 40, kastmoor, 6) + icon('round-star', 560, 690, 40, light);
    const inkwell = shape([[640, 560], [800, 560], [832, 716], [608, 716]], ink, 7) + box(668, 520, 104, 44, ink, 7) +
        line([[650, 606], [634, 684]], 6, light) + box(646, 500, 148, 24, brass, 6);
    const pen = shape([[716, 500], [732, 504], [838, 150], [812, 142]], kastmoor, 6) + line([[744, 420], [760, 424]], 9, brass);
    return pen + letter + inkwell;
}
