// What the gazetteer shows of other countries: a view, a banner, and a photograph of whoever governs. And a ship.
import { bend, birds, blob, box, colours, crowd, disc, falling, flag, flat, group, hills, house, icon, line, person, repeat, shape, smoke, water } from '../pen.mjs';

const { ink, light, soft, kastmoor, vexla, brass, sea } = colours;
const union = '#3E5A6B';
const plum = '#7C5A6E';

const bay = (horizon, seed) => `<rect y="${horizon}" width="1600" height="${900 - horizon}" fill="${sea}"/>` + water(horizon + 16, 890, seed, '#8FA69F', 90);

// The cathedral has one spire more than the money was for.
export function drawSaintOrne() {
    const spire = (x, top, wide) => box(x - wide / 2, top + 150, wide, 420 - top - 130, light, 6) + shape([[x - wide / 2 - 8, top + 152], [x, top], [x + wide / 2 + 8, top + 152]], vexla, 6) + box(x - 9, top + 190, 18, 60, ink, 3) + line([[x, top], [x, top - 26]], 5);
    const mast = (x, y, tall) => line([[x, y], [x, y - tall]], 7) + line([[x - 44, y - tall * 0.7], [x + 44, y - tall * 0.7]], 5) + flag(x, y - tall + 50, 50, vexla);
    return flat('#D3DACF') + disc(1330, 130, 56, '#EFE3BE', 0) + birds([[330, 120, 20], [410, 160, 14], [1120, 110, 16]]) + hills(470, 190, 340, 23, '#AFBDAA') +
        box(620, 300, 380, 160, light, 6) + repeat(6, (i) => shape([[650 + i * 58, 430], [650 + i * 58, 360], [665 + i * 58, 336], [680 + i * 58, 360], [680 + i * 58, 430]], ink, 3)) + shape([[600, 304], [660, 236], [960, 236], [1020, 304]], vexla, 6) +
        spire(640, 90, 84) + spire(980, 60, 84) + spire(810, 130, 60) +
        house(250, 470, 170, 120, { columns: 4, floors: 2, ground: '#C9CCBF', roof: 50, roofGround: vexla }) + house(430, 470, 160, 150, { columns: 3, floors: 3, roof: 46, roofGround: soft }) +
        house(1030, 470, 170, 140, { columns: 4, floors: 2, roof: 50, roofGround: vexla }) + house(1210, 470, 200, 110, { columns: 4, floors: 2, ground: '#C9CCBF', roof: 40, roofGround: soft }) +
        shape([[-20, 466], [1620, 458], [1620, 520], [-20, 516]], '#B7B8A6', 6) + bay(512, 8) +
        repeat(3, (i) => shape([[140 + i * 470, 560], [420 + i * 470, 560], [390 + i * 470, 620], [170 + i * 470, 620]], ink, 5, light) + mast(220 + i * 470, 560, 250) + mast(340 + i * 470, 560, 210));
}

// Nine states, nine towers, one clock that all of them set.
export function drawPortQuill() {
    const heights = [210, 290, 250, 330, 390, 300, 260, 320, 230];
    const tower = (tall, i) => house(120 + i * 152, 480, 116, tall, { columns: 3, floors: Math.round(tall / 52), ground: i % 2 ? '#C7CBC6' : light, window: union }) + flag(178 + i * 152, 480 - tall, 56, union);
    return flat('#C9D1D2') + disc(250, 120, 50, '#E9E4D2', 0) + smoke(1330, 90, { puffs: 7, drift: [34, -8], size: 12, ground: '#DDE1D8' }) + hills(486, 60, 280, 13, '#AEB9B6', 0) +
        heights.map(tower).join('') + disc(786, 150, 34, brass, 5) + line([[786, 150], [786, 126]], 5) + line([[786, 150], [802, 156]], 5) +
        box(-20, 478, 1640, 44, soft, 6) + bay(520, 21) + shape([[300, 590], [760, 580], [720, 660], [340, 660]], '#6E7A78', 6) + box(440, 530, 170, 56, '#7E8A87', 5) + line([[620, 540], [720, 520]], 9) +
        shape([[980, 580], [1360, 590], [1330, 660], [1010, 660]], '#6E7A78', 6) + box(1090, 534, 150, 52, '#7E8A87', 5);
}

// A castle of two halves: the brothers built towards each other.
export function drawOrse() {
    const battlement = (x, top, wide) => repeat(Math.floor(wide / 40), (i) => box(x + i * 40, top - 22, 22, 24, '#C9B892', 4));
    return flat('#E2D9C0') + disc(1180, 160, 70, '#EBC98C', 0) + hills(500, 260, 260, 31, '#BDBCA6') + blob([[330, 500], [460, 360], [800, 320], [1150, 370], [1290, 500]], '#A9A487') +
        box(520, 170, 120, 200, '#C9B892', 6) + battlement(520, 170, 120) + box(640, 250, 170, 120, '#C9B892', 6) + battlement(640, 250, 170) + flag(580, 150, 80, brass) +
        box(900, 120, 110, 250, '#D9CDB2', 6) + shape([[886, 122], [955, 40], [1024, 122]], ink, 6) + box(860, 280, 44, 90, '#D9CDB2', 6) + flag(955, 46, 60, ink) + line([[812, 300], [858, 304]], 7, soft) +
        shape([[-20, 496], [1620, 496], [1620, 920], [-20, 920]], '#B9AE84', 6) + bend([[-20, 560], [420, 600], [840, 540], [1240, 600], [1620, 560]], 70, sea) + bend([[-20, 528], [420, 566], [840, 506], [1240, 566], [1620, 526]], 5);
}

// It is warm. Nobody there thinks this worth a mention.
export function drawSarrana() {
    const palm = (x, base, tall) => bend([[x, base], [x + 14, base - tall * 0.5], [x + 6, base - tall]], 15, '#8A6B47') + repeat(7, (i) => {
        const angle = Math.PI * (1.05 + i * 0.15);
        return bend([[x + 6, base - tall], [x + 6 + Math.cos(angle) * 60, base - tall + Math.sin(angle) * 44 - 12], [x + 6 + Math.cos(angle) * 116, base - tall + Math.sin(angle) * 44 + 34]], 13, '#5D7355');
    });
    const cube = (x, y, size, columns) => house(x, y, size, size * 0.72, { columns, floors: 2, ground: light, window: plum });
    return flat('#F0DDB8') + disc(800, 190, 100, '#E9B872', 0) + birds([[520, 120, 16], [1040, 90, 20]]) + hills(470, 150, 300, 19, '#D3BE96') +
        [[180, 400, 190, 3], [400, 430, 160, 3], [590, 380, 150, 2], [960, 400, 170, 3], [1150, 430, 200, 4], [1370, 390, 160, 3], [300, 500, 210, 4], [760, 500, 230, 4], [1040, 500, 180, 3]].map((place) => cube(...place)).join('') +
        shape([[740, 336], [760, 290], [875, 250], [990, 290], [1010, 336]], plum, 6) + palm(130, 520, 260) + palm(700, 520, 220) + palm(1320, 520, 270) + box(-20, 500, 1640, 36, '#D9C79C', 6) + bay(534, 4);
}

// A flag's colours, hanging from a rod.
const hang = (ground, emblem) => shape([[24, 24], [276, 24], [276, 430], [150, 366], [24, 430]], ground, 7) + emblem + line([[4, 22], [296, 22]], 15, brass) + disc(8, 22, 12, brass, 4) + disc(292, 22, 12, brass, 4);
export const drawKastmoorBanner = () => hang(kastmoor, icon('round-star', 150, 170, 180, light) + line([[28, 320], [150, 320], [272, 320]], 16, light));
export const drawVexlaBanner = () => hang(vexla, box(27, 32, 246, 54, light, 0) + line([[27, 86], [273, 86]], 9, brass) + icon('laurels', 150, 224, 190, light));
export const drawQdnBanner = () => hang(union, repeat(9, (i) => icon('round-star', 150 + Math.sin(i / 4.5 * Math.PI) * 88, 200 - Math.cos(i / 4.5 * Math.PI) * 88, 40, light)) + icon('wireframe-globe', 150, 200, 92, brass));
export const drawOrsundBanner = () => hang(ink, box(28, 130, 244, 150, brass, 0) + icon('sun', 150, 205, 130, light));
export const drawTelmarBanner = () => hang(light, shape([[28, 30], [272, 30], [150, 190]], plum, 0) + icon('anchor', 150, 250, 130, plum));

// Photographs, as newspapers keep them.
const photograph = (ground, who) => flat(ground) + who + repeat(4, (i) => line([[[0, 0], [900, 0]], [[900, 0], [900, 900]], [[900, 900], [0, 900]], [[0, 900], [0, 0]]][i], 90, light)) + box(44, 44, 812, 812, 'none', 9);
export const drawQueen = () => photograph('#B9C4B4', person({ body: 'uniform', hair: 48, lips: 17, brows: 1, nose: 13 }, 450, 860, 800));
export const drawDukes = () => photograph('#D9CDB2', person({ body: 'dark suit', hair: 15, lips: 20, nose: 19, beard: 10 }, 260, 860, 620) + person({ body: 'dark suit', hair: 15, lips: 22, nose: 19, beard: 10 }, 640, 860, 620, { isMirrored: true }));
export const drawDoctor = () => photograph('#EBD9A8', person({ body: 'light suit', hair: 42, lips: 4, nose: 11, glasses: 8 }, 450, 860, 800));
// A committee is seen from behind.
export const drawCommittee = () => photograph('#C7CFD0', crowd({ from: 120, to: 860, y: 330, size: 190, rows: 3, seed: 9, grounds: [ink, union, soft] }));

// Something has anchored, and the fog has kept its flag.
export const drawShipInFog = () => flat('#B9C1BC') + `<rect y="470" width="1600" height="430" fill="#A3B1AB"/>` + water(490, 880, 31, '#8A9B94', 90) +
    group(shape([[-420, -40], [430, -66], [370, 90], [-380, 90]], '#5D6866', 6) + box(60, -150, 230, 96, '#6E7A78', 6) + box(140, -250, 60, 102, '#5D6866', 6) + line([[-300, -44], [-300, -270]], 8) + line([[0, -60], [0, -240]], 8), 860, 470, 0.9) +
    repeat(4, (i) => bend([[-40 + (i % 3) * 160, 250 + i * 74], [500, 230 + i * 76], [1000 + (i % 2) * 200, 256 + i * 74], [1640, 240 + i * 74]], 24 + (i % 2) * 8, '#CBD1CB')) +
    disc(900, 250, 15, brass, 4) + falling(30, 5, (x, y) => line([[x, y], [x - 3, y + 12]], 2, '#CBD1CB')) +
    shape([[-20, 760], [400, 730], [560, 920], [-20, 920]], soft) + crowd({ from: 40, to: 360, y: 690, size: 72, rows: 1, seed: 3 });
