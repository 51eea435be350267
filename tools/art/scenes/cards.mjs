// Cards that open a turn, and the pictures beside decisions.
import { bareTree, bend, birds, blob, box, colours, crowd, disc, falling, flag, flat, group, hills, house, icon, lamp, line, person, pine, repeat, shape, smoke, water } from '../pen.mjs';

const { ink, light, soft, kastmoor, vexla, brass, sea } = colours;
const dusk = '#D9CDB2';

const snow = (count, seed) => falling(count, seed, (x, y, size) => disc(x, y, 2 + size * 4, '#FFFFFF', 0));
const ground = (y, colour) => shape([[-20, y], [1620, y], [1620, 920], [-20, 920]], colour);

export function drawWinter() {
    const roof = (x, base, wide, tall, options) => house(x, base, wide, tall, options) +
        shape([[x - 14, base - tall], [x + wide * 0.12, base - tall - options.roof], [x + wide * 0.88, base - tall - options.roof], [x + wide + 14, base - tall]], light) +
        box(x + wide * 0.66, base - tall - options.roof - 34, 30, 54, kastmoor, 4);
    return flat('#B9C4C0') + disc(330, 190, 74, '#E9E4D2', 0) + hills(520, 150, 300, 3, '#CDD5CF', 0) +
        smoke(1222, 196, { puffs: 8, drift: [26, -17], size: 12, ground: '#DDE1D8' }) + smoke(462, 270, { puffs: 7, drift: [24, -16], size: 11, ground: '#DDE1D8' }) +
        // the church and the dome behind the first row of houses
        box(690, 250, 96, 380, dusk) + shape([[676, 252], [738, 60], [800, 252]], ink) + disc(738, 320, 24, light, 5) + line([[738, 62], [738, 20]], 6) + line([[722, 36], [754, 36]], 6) +
        box(900, 380, 190, 200, light) + blob([[888, 384], [910, 320], [960, 282], [995, 272], [1030, 282], [1080, 320], [1102, 384]], kastmoor) + flag(995, 274, 76) +
        roof(-40, 660, 280, 260, { columns: 4, floors: 3, ground: '#C9B48C', roof: 80, window: brass }) + roof(270, 660, 230, 230, { columns: 3, floors: 3, ground: '#A9594F', roof: 90 }) +
        roof(520, 660, 260, 190, { columns: 4, floors: 2, ground: dusk, roof: 70, window: brass }) + roof(820, 660, 200, 210, { columns: 3, floors: 2, ground: '#8FA096', roof: 80 }) +
        roof(1050, 660, 250, 300, { columns: 4, floors: 3, ground: '#C9B48C', roof: 90, window: brass }) + roof(1340, 660, 300, 230, { columns: 4, floors: 2, ground: '#A9594F', roof: 80 }) +
        ground(650, '#F3F1E7') + bend([[-20, 760], [400, 730], [900, 770], [1620, 740]], 3, '#B9C4C0') +
        lamp(380, 800, 260) + lamp(1230, 800, 260) + bareTree(170, 800, 380, 12) + bareTree(1470, 800, 400, 4) +
        crowd({ from: 620, to: 770, y: 700, size: 122, rows: 1, seed: 5, grounds: [ink, kastmoor] }) + snow(240, 17);
}

export function drawHarbourMorning() {
    const boat = (x, y, scale, sail) => group(shape([[-90, 0], [96, 0], [66, 46], [-64, 46]], ink, 5, light) + line([[0, 0], [0, -200]], 7) +
        shape([[10, -14], [10, -192], [104, -20]], sail) + shape([[-10, -14], [-10, -160], [-78, -18]], light), x, y, scale);
    return flat('#F0DDB8') + disc(800, 392, 150, '#E9B872', 0) + repeat(5, (i) => line([[150 + i * 40, 200 + i * 34], [560 - i * 30, 200 + i * 34]], 3, '#E2C693')) +
        repeat(4, (i) => line([[1060 + i * 30, 170 + i * 40], [1440 - i * 20, 170 + i * 40]], 3, '#E2C693')) +
        hills(470, 90, 260, 17, '#B9B79B', 0) + `<rect y="460" width="1600" height="440" fill="${sea}"/>` +
        repeat(11, (i) => line([[800 - 140 + i * 11, 474 + i * 22], [800 + 140 - i * 11, 474 + i * 22]], 6, '#E9C48B')) + water(470, 880, 12, '#7E958D', 110) +
        blob([[1240, 486], [1300, 446], [1420, 436], [1560, 452], [1660, 500], [1500, 516]], soft) +
        shape([[1390, 446], [1402, 224], [1448, 224], [1462, 446]], light) + shape([[1396, 372], [1399, 312], [1453, 312], [1457, 372]], kastmoor, 4) + box(1400, 178, 50, 46, brass) + shape([[1388, 180], [1425, 146], [1462, 180]], ink) +
        boat(300, 560, 0.75, kastmoor) + boat(1090, 600, 0.95, vexla) + boat(560, 690, 1.35, kastmoor) +
        birds([[420, 150, 26], [500, 210, 20], [1010, 130, 24], [1100, 190, 17], [690, 240, 16]]) +
        shape([[-20, 790], [420, 780], [440, 920], [-20, 920]], '#9A7B52') + repeat(5, (i) => line([[-10, 812 + i * 22], [424 + i * 3, 802 + i * 22]], 3)) + [90, 250, 400].map((x) => box(x, 736, 26, 70, soft)).join('') +
        person({ body: 7, hair: 22, beard: 11, nose: 8 }, 190, 905, 430);
}

export function drawAssembly() {
    const seats = repeat(6, (row) => {
        const radius = 330 + row * 92;
        const count = 13 + row * 3;
        return repeat(count, (i) => {
            const angle = Math.PI * (0.06 + 0.88 * i / (count - 1));
            const [x, y] = [800 - Math.cos(angle) * radius * 1.06, 330 + Math.sin(angle) * radius * 0.62];
            const coat = [ink, kastmoor, soft, vexla][(Math.floor(i / count * 4) + (row * i) % 2) % 4];
            return blob([[x - 25, y + 34], [x - 22, y + 6], [x, y - 4], [x + 22, y + 6], [x + 25, y + 34]], coat, 3.5) + disc(x, y - 18, 16, (i * 7 + row) % 5 ? ink : light, 3.5, (i * 7 + row) % 5 ? light : ink);
        }) + bend(Array.from({ length: 21 }, (_, i) => {
            const angle = Math.PI * (0.03 + 0.94 * i / 20);
            return [800 - Math.cos(angle) * (radius + 34) * 1.06, 352 + Math.sin(angle) * (radius + 34) * 0.62];
        }), 17, '#8A6A45');
    });
    return flat('#E3D6B8') + repeat(9, (i) => box(i * 200 - 60, -20, 64, 400, light) + line([[i * 200 - 74, 340], [i * 200 + 18, 340]], 13)) + box(-20, 350, 1640, 40, dusk) +
        ground(372, '#C9B48C') + flag(500, 356, 300, kastmoor, 170) + flag(930, 356, 300, kastmoor, 170) + icon('round-star', 800, 96, 120, kastmoor) +
        seats + person({ body: 'dark suit', hair: 55, glasses: 8, nose: 9 }, 800, 420, 270) + shape([[650, 398], [950, 398], [925, 520], [675, 520]], '#8A6A45', 6) + disc(800, 458, 30, brass) +
        line([[760, 398], [752, 350]], 5) + disc(751, 342, 9, ink, 0);
}

export function drawDocks() {
    const crate = (x, y, size, colour = '#C9A872') => box(x, y, size, size, colour) + box(x + 12, y + 12, size - 24, size - 24, 'none', 3.5) + line([[x + 14, y + size - 14], [x + size - 14, y + 14]], 8);
    return flat('#D5DBD2') + smoke(1330, 92, { puffs: 9, drift: [-38, -6], size: 16 }) + hills(560, 90, 300, 9, '#BCC7BD', 0) +
        `<rect y="540" width="1600" height="200" fill="${sea}"/>` + water(550, 720, 4, '#84A097', 50) +
        // the ship that nobody unloads
        box(1130, 250, 330, 130, light) + repeat(6, (i) => disc(1164 + i * 52, 312, 14, ink, 0)) + box(1290, 110, 74, 140, kastmoor) + line([[1286, 144], [1368, 144]], 15, light) +
        shape([[860, 300], [1010, 380], [1640, 380], [1640, 680], [960, 680]], ink, 6, light) + line([[968, 640], [1640, 640]], 15, kastmoor) + disc(972, 432, 20, light, 5) +
        line([[980, 450], [900, 690]], 4, light) +
        // the crane with its load in the air
        line([[430, 700], [476, 150]], 14) + line([[590, 700], [544, 150]], 14) + repeat(4, (i) => line([[440 + i * 10, 600 - i * 120], [574 - i * 10, 520 - i * 120]], 6)) + line([[300, 190], [900, 70]], 15) + line([[510, 150], [510, 60]], 11) + line([[512, 62], [890, 72]], 4) +
        box(470, 128, 92, 68, brass) + line([[840, 84], [840, 250]], 5) + line([[840, 250], [790, 300]], 4) + line([[840, 250], [890, 300]], 4) + crate(786, 298, 108) +
        ground(690, '#BBAE90') + crate(40, 560, 150) + crate(190, 560, 150, '#B08F5C') + crate(110, 410, 150, '#B08F5C') + crate(1370, 600, 160) + crate(1250, 640, 120, '#B08F5C') +
        // dockers, nobody of the cast
        person({ body: 6, hair: 16, beard: 3, nose: 15, brows: 7 }, 480, 900, 380) + person({ body: 10, hair: 60, beard: 1, lips: 1, nose: 7, brows: 9 }, 800, 900, 450) + person({ body: 5, hair: 52, nose: 12, brows: 2 }, 1110, 900, 390, { isMirrored: true });
}

export function drawBorder() {
    const barbs = (y) => bend([[-20, y], [400, y + 10], [800, y - 4], [1200, y + 9], [1620, y]], 4) + repeat(27, (i) => line([[i * 62 - 6, y - 10], [i * 62 + 8, y + 14]], 3) + line([[i * 62 + 8, y - 10], [i * 62 - 6, y + 14]], 3));
    return flat('#DADCD0') + hills(480, 380, 210, 12, '#F3F0E4') + hills(520, 200, 150, 32, '#C3CBBE') + hills(590, 110, 320, 6, '#E9E6D8') +
        falling(44, 6, (x, y, size) => y > 380 ? pine(x, 560 + (y - 380) * 0.12, 60 + size * 60) : '') +
        // the tower
        line([[1180, 700], [1226, 330]], 13) + line([[1400, 700], [1354, 330]], 13) + line([[1190, 620], [1380, 470]], 7) + line([[1390, 620], [1204, 470]], 7) + line([[1206, 470], [1374, 470]], 8) +
        box(1190, 210, 200, 124, '#A98A5C') + box(1216, 232, 148, 50, ink, 4) + shape([[1166, 212], [1290, 130], [1414, 212]], kastmoor) + flag(1290, 134, 96) +
        `<path d="M1216,256L-20,420V640Z" fill="#FFF6D8" fill-opacity=".55"/>` + ground(660, '#F3F1E7') +
        repeat(8, (i) => box(i * 216 + 20, 500, 20, 240, '#7A6140')) + barbs(540) + barbs(602) + barbs(664) +
        crowd({ from: 40, to: 1600, y: 726, size: 104, rows: 2, seed: 8, grounds: ['#8A9478', '#77826A'], hasHelmets: true }) + snow(130, 5);
}

export function drawBreadQueue() {
    const loaf = (x, y) => blob([[x - 38, y], [x - 32, y - 26], [x, y - 36], [x + 32, y - 26], [x + 38, y]], '#C99A5B', 4) + [-14, 4, 20].map((dx) => line([[x + dx, y - 28], [x + dx - 8, y - 14]], 3)).join('');
    const awning = repeat(9, (i) => shape([[700 + i * 80, 250], [780 + i * 80, 250], [786 + i * 82, 350], [704 + i * 82, 350]], i % 2 ? light : kastmoor, 4.5));
    const people = [ // with hair that nobody in cast.json has
        [{ body: 12, hair: 62, lips: 21 }, 640, 400], [{ body: 13, hair: 54, whiteHair: true, beard: 3, nose: 15, brows: 13 }, 460, 410],
        [{ body: 16, hair: 10, lips: 20, brows: 13 }, 280, 400], [{ body: 14, hair: 9, lips: 4, nose: 12, brows: 6 }, 100, 420],
    ];
    return flat('#CFC4A6') + house(-40, 720, 520, 640, { columns: 4, floors: 4, ground: '#C4B184' }) + box(480, 40, 200, 680, '#A9594F') + repeat(3, (i) => box(526, 90 + i * 180, 108, 120, ink, 5)) +
        box(676, -20, 940, 760, dusk) + repeat(5, (i) => box(730 + i * 176, 40, 110, 140, ink, 5)) +
        box(740, 350, 460, 280, '#F3E6C2', 7) + line([[744, 500], [1196, 500]], 8) + loaf(850, 496) + loaf(960, 496) + loaf(900, 626) + box(1260, 350, 220, 380, vexla, 7) + box(1292, 386, 156, 170, '#F3E6C2', 5) + disc(1450, 600, 10, brass, 4) +
        awning + icon('wheat', 1540, 300, 110, brass) + ground(720, '#B7AA8A') + line([[-20, 752], [1620, 752]], 4, soft) +
        people.map(([looks, x, size]) => person(looks, x, 900, size)).join('') + person({ body: 25, hair: 20, whiteHair: true, lips: 2, brows: 13 }, 850, 900, 430) +
        person({ body: 17, hair: 47, lips: 19, brows: 2 }, 1180, 900, 440, { isMirrored: true });
}
