// The pictures of the other shore: a rehearsal, a lamp, a table with tins, a beach, a dinner.
import { drawMap } from '../maps.mjs';
import { bend, birds, blob, box, colours, crowd, disc, falling, flat, group, hills, icon, line, person, repeat, shape, water } from '../pen.mjs';

const { ink, light, paper, soft, vexla, brass, sea } = colours;
const night = '#26302F';
const stone = '#C9CCBF';
const shade = '#AEB5A8';

const corde = { body: 'uniform', hair: 30, lips: 22, brows: 13, nose: 17 };
const lucan = { body: 'dark suit', hair: 6, whiteHair: true, lips: 20, brows: 8, nose: 19, beard: 10 };
const oriane = { body: 'uniform', hair: 48, lips: 17, brows: 1, nose: 13 };
const tibaud = { body: 21, hair: 30, whiteHair: true, lips: 2, brows: 9, nose: 17, glasses: 8 };
const king = { body: 16, hair: 15, whiteHair: true, lips: 20, brows: 13, nose: 19, beard: 5 };
const vashk = { body: 20, hair: 25, lips: 4, brows: 4, beard: 7 };
const dray = { body: 'uniform', hair: 39, lips: 20, brows: 6, nose: 14 };

// A round box with a lid and a ribbon; x is its middle, y where it stands.
const hatbox = (x, y, size) => group(
    shape([[-60, 0], [-60, -70], [60, -70], [60, 0]], light, 6) + repeat(5, (i) => line([[-40 + i * 20, -4], [-40 + i * 20, -66]], 3, '#B9C4B4')) +
    box(-68, -92, 136, 26, vexla, 6) + bend([[0, -92], [-34, -122], [-6, -96]], 6, vexla) + bend([[0, -92], [34, -122], [6, -96]], 6, vexla), x, y, size);

// Its two sides are arcs that meet in a point.
function pointedArch(x, base, wide, tall, ground) {
    const rise = [0, 0.2, 0.4, 0.6, 0.8, 1].map((t) => [wide / 2 * (1 - Math.sqrt(1 - t * t * 0.75)) * 2, base - tall * (0.55 + 0.45 * t)]);
    const left = rise.map(([inwards, y]) => [x + inwards, y]);
    const right = rise.slice(0, -1).reverse().map(([inwards, y]) => [x + wide - inwards, y]);
    return shape([[x, base], ...left, ...right, [x + wide, base]], ground, 6);
}

export function drawRehearsal() {
    const window = (x) => pointedArch(x, 430, 120, 340, '#E4E7DA') + line([[x + 60, 96], [x + 60, 428]], 5) + line([[x + 4, 250], [x + 116, 250]], 5) + line([[x + 4, 340], [x + 116, 340]], 5);
    const pillar = (x) => box(x, 40, 64, 620, stone, 6) + line([[x + 20, 60], [x + 20, 640]], 3, shade) + line([[x + 44, 60], [x + 44, 640]], 3, shade) + box(x - 12, 640, 88, 30, stone, 6) + box(x - 12, 24, 88, 30, stone, 6);
    const pews = repeat(3, (row) => [-1, 1].map((side) => {
        const y = 700 + row * 62;
        const near = 160 + row * 40;
        return box(side < 0 ? -20 : 800 + near, y, 820 - near, 44, '#8A6B47', 6);
    }).join(''));
    return flat('#D6D9CB') + [40, 300, 1180, 1440].map(window).join('') + pointedArch(620, 520, 360, 480, '#EDEEE2') + line([[800, 48], [800, 516]], 5) +
        repeat(3, (i) => line([[624, 250 + i * 90], [976, 250 + i * 90]], 5)) + [200, 480, 1056, 1336].map(pillar).join('') +
        shape([[-20, 640], [1620, 640], [1620, 920], [-20, 920]], '#B7B8A6', 6) +
        shape([[724, 560], [876, 560], [1010, 920], [590, 920]], vexla, 6) + line([[738, 560], [622, 918]], 4, brass) + line([[862, 560], [978, 918]], 4, brass) +
        box(690, 470, 220, 100, light, 6) + shape([[736, 470], [864, 470], [880, 448], [720, 448]], vexla, 5) + hatbox(800, 450, 0.95) +
        pews + person(lucan, 1090, 900, 470, { isMirrored: true }) + person(oriane, 815, 900, 520);
}

const lampHouse = (x, y, isLit) => box(x - 44, y - 150, 88, 150, light, 6) + box(x - 16, y - 70, 32, 70, ink, 4) + box(x - 60, y - 166, 120, 18, ink, 4) +
    box(x - 34, y - 236, 68, 70, isLit ? brass : soft, 6) + line([[x, y - 236], [x, y - 166]], 5) + shape([[x - 50, y - 236], [x, y - 284], [x + 50, y - 236]], vexla, 6);

const rock = (x, y, wide, tall) => blob([[x - wide, y], [x - wide * 0.8, y - tall * 0.6], [x - wide * 0.3, y - tall], [x + wide * 0.25, y - tall * 0.9], [x + wide * 0.8, y - tall * 0.5], [x + wide, y]], '#1A2221', 5, '#566A66');

function drawRocks(isLit, boat) {
    const beam = isLit ? `<path d="M1000,312L-40,120V420Z" fill="${light}" fill-opacity=".2"/><path d="M1000,312L1640,200V430Z" fill="${light}" fill-opacity=".2"/>` : '';
    const hull = shape([[250, 676], [560, 676], [510, 752], [300, 752]], '#8A6B47', 6) + line([[262, 700], [548, 700]], 4, light);
    const rowing = person(king, 400, 700, 190) + line([[300, 690], [180, 760]], 9, '#8A6B47') + line([[480, 690], [600, 760]], 9, '#8A6B47') + hull;
    const aground = group(hull, 900, -96, 1, 24) + line([[1180, 730], [1250, 712]], 7, '#8A6B47');
    return flat(night) + falling(90, 12, (x, y, size) => y < 460 ? disc(x, y, 1 + size * 1.8, light, 0) : '') + beam +
        hills(560, 50, 300, 8, '#1A2221', 0) + `<rect y="556" width="1600" height="350" fill="#31403E"/>` + water(576, 900, 6, '#566A66', 110) +
        (isLit ? repeat(8, (i) => bend([[930 - i * 8, 640 + i * 30], [1000, 646 + i * 30], [1070 + i * 8, 640 + i * 30]], 5, '#C9B27A')) : '') +
        rock(1360, 640, 90, 70) + rock(720, 650, 80, 54) + rock(1210, 690, 70, 50) + rock(1000, 650, 190, 90) + lampHouse(1000, 566, isLit) +
        ({ rowing: group(rowing, 400, 110), aground }[boat] ?? '');
}
export const drawLamp = () => drawRocks(true, 'rowing');
export const drawDarkLamp = () => drawRocks(false, 'aground');
export const drawKeptLamp = () => drawRocks(true);

export function drawElevenShips() {
    const tin = (x, y, turn) => group(`<ellipse cx="0" cy="10" rx="46" ry="24" fill="#1F1B16" fill-opacity=".25"/>` +
        blob([[-44, -6], [-40, -22], [0, -30], [40, -22], [44, -6], [40, 10], [0, 18], [-40, 10]], brass, 5) + blob([[-36, -14], [0, -24], [36, -14], [0, -2]], '#D8BF84', 3.5) + icon('fish-corpse', 0, -13, 26), x, y, 1, turn);
    const places = [[700, 742], [800, 700], [900, 752], [1000, 706], [760, 806], [868, 832], [980, 812], [1096, 766], [1080, 850], [1240, 716], [1196, 820]];
    const chart = `<svg x="300" y="636" width="1020" height="290" viewBox="900 -60 1020 700" preserveAspectRatio="xMidYMid slice">${drawMap('Base', { isNamed: false })}</svg>`;
    const pane = (x) => box(x, 60, 300, 420, '#C6CFC6', 9) + line([[x + 150, 64], [x + 150, 476]], 7) + line([[x, 270], [x + 300, 270]], 7);
    return flat('#BFC6B6') + repeat(17, (i) => line([[i * 100, -10], [i * 100, 640]], 2, '#B1B9A8')) + pane(130) + pane(1170) +
        birds([[250, 160, 20], [330, 200, 14], [1300, 140, 18]]) + box(700, 70, 200, 250, brass, 6) + box(716, 86, 168, 218, '#31403E', 4) + person(king, 800, 304, 196) +
        person(oriane, 1060, 690, 500, { isMirrored: true }) + person(corde, 560, 690, 500) +
        shape([[-20, 640], [1620, 640], [1620, 920], [-20, 920]], '#6B4A2F', 7) + box(296, 632, 1028, 300, light, 6) + chart +
        places.map(([x, y], i) => tin(x, y, (i * 37) % 30 - 15)).join('');
}

export function drawBeach() {
    const boat = (x, y, size) => group(shape([[-150, -70], [150, -70], [120, 20], [-130, 20]], soft, 7) + line([[-140, -44], [140, -44]], 5, light) + shape([[150, -70], [196, 24], [120, 20]], '#4A5957', 6), x, y, size);
    return flat('#E3DCC6') + disc(1240, 300, 74, '#F0D9A8', 0) + `<rect y="380" width="1600" height="250" fill="${sea}"/>` + hills(388, 60, 240, 5, '#B7C0AE', 0) + water(400, 630, 5, '#8FA69F', 80) +
        shape([[420, 400], [620, 400], [596, 436], [446, 436]], soft, 5) + box(490, 356, 60, 44, soft, 5) + line([[520, 356], [520, 300]], 6) +
        shape([[1020, 392], [1160, 392], [1142, 420], [1040, 420]], soft, 4) + box(1074, 362, 42, 30, soft, 4) +
        boat(300, 640, 0.9) + boat(760, 620, 0.8) + boat(1240, 650, 1) +
        shape([[-20, 650], [520, 626], [1100, 640], [1620, 620], [1620, 920], [-20, 920]], '#D9C79C', 6) +
        repeat(26, (i) => bend([[i * 64, 690 + (i % 4) * 44], [i * 64 + 24, 684 + (i % 4) * 44], [i * 64 + 48, 692 + (i % 4) * 44]], 3, '#B9A572')) +
        crowd({ from: 80, to: 1560, y: 720, size: 84, rows: 2, seed: 19, grounds: [vexla, '#4A5957', soft], hasHelmets: true });
}

// The queen sits in the middle of a long white table, with whoever has come.
function drawTable(guests) {
    const candle = (x) => box(x - 7, 590, 14, 90, light, 4) + blob([[x, 590], [x - 10, 572], [x, 544], [x + 10, 572]], brass, 3) + box(x - 26, 676, 52, 12, brass, 4);
    const plate = (x) => `<ellipse cx="${x}" cy="742" rx="62" ry="17" fill="#1F1B16" fill-opacity=".16"/>` + blob([[x - 58, 736], [x, 720], [x + 58, 736], [x, 752]], light, 4.5) + blob([[x - 34, 736], [x, 727], [x + 34, 736], [x, 744]], paper, 3);
    return flat('#C3C8B7') + repeat(17, (i) => line([[i * 100, -10], [i * 100, 700]], 2, '#B4BAA7')) +
        box(560, 40, 480, 270, night, 10) + `<rect x="566" y="210" width="468" height="94" fill="#31403E"/>` + disc(880, 190, 9, brass, 0) + `<path d="M880,190L570,130V230Z" fill="${light}" fill-opacity=".3"/>` + line([[800, 44], [800, 306]], 8) +
        [[130, -1], [1300, 1]].map(([x]) => box(x, 80, 170, 210, brass, 6) + box(x + 14, 94, 142, 182, '#4F5F5B', 4) + icon('sailboat', x + 85, 185, 110, light)).join('') +
        guests.map(([looks, x]) => person(looks, x, 700, x === 820 ? 400 : 350, { isMirrored: x > 820 })).join('') +
        shape([[-20, 690], [1620, 690], [1620, 920], [-20, 920]], light, 7) + line([[-20, 800], [1620, 800]], 4, '#CFC6AE') +
        repeat(9, (i) => bend([[i * 200 - 40, 800], [i * 200 - 20, 860], [i * 200 - 44, 918]], 3, '#CFC6AE')) +
        [190, 400, 610, 820, 1030, 1240, 1450].map(plate).join('') + [295, 715, 1135, 1345].map(candle).join('') +
        icon('wine-bottle', 925, 680, 110);
}
const bucket = shape([[1096, 700], [1166, 700], [1156, 768], [1106, 768]], soft, 5) + bend([[1098, 704], [1131, 664], [1164, 704]], 4);
const household = [[lucan, 400], [tibaud, 610], [oriane, 820], [dray, 1450]];
export const drawDinner = () => drawTable([[{ body: 25, hair: 12, lips: 23, nose: 11 }, 190], ...household, [vashk, 1030],
    [{ body: 13, hair: 31, whiteHair: true, brows: 11, glasses: 3, beard: 12 }, 1240]]) + bucket;
// Without anybody from Kastmoor.
export const drawShortDinner = () => drawTable([[{ body: 25, hair: 35, lips: 23, nose: 11 }, 190], ...household,
    [{ body: 14, hair: 38, lips: 17, brows: 8, nose: 8 }, 1240]]);
