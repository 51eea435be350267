// Places and ships that people in Kastmoor talk about.
import { bareTree, bend, birds, box, colours, crowd, disc, falling, flag, flat, group, hills, house, line, person, repeat, shape, smoke, water } from '../pen.mjs';

const { ink, light, soft, kastmoor, vexla, brass, sea } = colours;
const dusk = '#D9CDB2';
const oak = '#A98553';

// The left half was delivered. Twelve families live in the boxes.
export function drawOpera() {
    const shirt = (x, y, ground) => shape([[x - 20, y], [x + 20, y], [x + 34, y + 18], [x + 22, y + 28], [x + 18, y + 62], [x - 18, y + 62], [x - 22, y + 28], [x - 34, y + 18]], ground, 3.5);
    const lodge = (x, y, i) => shape([[x, y], [x, y - 74], [x + 36, y - 104], [x + 72, y - 74], [x + 72, y]], i % 3 ? '#5B3A2E' : brass, 4) + box(x - 8, y, 88, 26, light, 4);
    const boxes = repeat(3, (row) => repeat(4, (column) => lodge(420 + column * 100, 420 + row * 132, row * 4 + column)));
    return flat('#DFD8C2') + disc(1280, 210, 60, '#EFDDB0', 0) + birds([[1100, 180, 20], [1160, 220, 14], [300, 120, 16]]) + hills(640, 80, 300, 21, '#CBC9B0') +
        box(380, 250, 440, 440, oak, 7) + boxes + repeat(5, (i) => box(376 + i * 104, 262, 22, 428, light, 4)) +
        // half a pediment, half a muse
        shape([[350, 250], [820, 92], [820, 250]], oak, 7) + shape([[410, 236], [796, 110], [796, 236]], kastmoor, 4) + disc(770, 196, 22, brass, 4) +
        // where the other half would begin
        line([[820, 92], [820, 690]], 9) + repeat(6, (i) => box(820, 290 + i * 66, 30 + (i * 23) % 40, 16, '#8A6B47', 4)) + line([[900, 690], [900, 200]], 8, '#8A6B47') + line([[1020, 690], [1020, 240]], 8, '#8A6B47') +
        repeat(4, (i) => line([[880, 300 + i * 100], [1040, 300 + i * 100]], 6, '#8A6B47')) + line([[900, 600], [1020, 400]], 5, '#8A6B47') +
        bend([[800, 356], [1000, 392], [1190, 350]], 3) + [[860, 372, light], [940, 384, kastmoor], [1020, 388, light], [1100, 374, vexla]].map(([x, y, ground]) => shirt(x, y, ground)).join('') +
        line([[1190, 690], [1190, 330]], 8) +
        shape([[-20, 690], [1620, 690], [1620, 920], [-20, 920]], '#CBBD98') + bareTree(160, 720, 340, 4) + bareTree(1420, 720, 300, 8) +
        crowd({ from: 540, to: 1240, y: 770, size: 74, rows: 1, seed: 5 });
}

const ferry = (x, y, size) => group(shape([[-330, -60], [330, -60], [290, 60], [-300, 60]], ink, 6, light) + line([[-312, 24], [304, 24]], 8, kastmoor) +
    box(-230, -150, 420, 90, light, 6) + repeat(8, (i) => box(-210 + i * 50, -130, 30, 34, '#3A4745', 3)) + box(-150, -214, 230, 64, light, 6) + repeat(4, (i) => box(-132 + i * 54, -200, 34, 30, '#3A4745', 3)) +
    box(-20, -310, 62, 96, kastmoor, 6) + line([[-22, -284], [44, -284]], 12, light) + flag(-300, -60, 110) +
    // one gun, where the tea counter was
    box(226, -96, 56, 36, soft, 5) + line([[270, -84], [350, -112]], 12), x, y, size);

// The navy, and the benches that had to make room for it.
export function drawNavy() {
    const bench = (x, y) => line([[x, y], [x + 120, y]], 12, oak) + line([[x, y - 34], [x + 120, y - 34]], 10, oak) + line([[x + 12, y - 40], [x + 12, y + 30]], 6) + line([[x + 108, y - 40], [x + 108, y + 30]], 6);
    return flat('#DAD9C8') + disc(300, 200, 64, '#F0DDAE', 0) + `<rect y="430" width="1600" height="230" fill="${sea}"/>` + hills(436, 90, 260, 9, '#B9C2AE') + water(450, 650, 14, '#8FA69F', 70) +
        smoke(880, 176, { puffs: 9, drift: [40, -12], size: 15 }) + ferry(860, 560, 1) + line([[560, 520], [420, 668]], 4) +
        shape([[-20, 650], [1620, 640], [1620, 920], [-20, 920]], '#CFC2A2') + repeat(3, (row) => repeat(8, (i) => bench(60 + i * 190 + (row % 2) * 30, 720 + row * 72))) +
        person({ body: 'uniform', hair: 49, lips: 4, brows: 2, nose: 16, eyes: 3 }, 1390, 900, 430, { isMirrored: true });
}

// A ship lies in the Sound; whether with coal or with guns is for the story to say.
function drawAnchored(ship, sky) {
    return flat(sky) + `<rect y="520" width="1600" height="400" fill="#8FA6A0"/>` + hills(526, 70, 280, 17, '#9FAC9C') + water(540, 900, 23, '#6F8A83', 110) + ship +
        shape([[-20, 820], [520, 780], [700, 920], [-20, 920]], soft) + crowd({ from: 20, to: 480, y: 800, size: 70, rows: 1, seed: 9 });
}
export const drawCoalShip = () => drawAnchored(group(shape([[-420, -40], [430, -70], [370, 90], [-380, 90]], ink, 6, light) + line([[-394, 50], [388, 40]], 9, kastmoor) +
    repeat(4, (i) => shape([[-250 + i * 110, -48], [-205 + i * 110, -108], [-150 + i * 110, -50]], '#2E2A25', 5, soft)) + box(200, -190, 170, 132, light, 6) + repeat(3, (i) => box(220 + i * 46, -168, 28, 30, brass, 3)) +
    box(250, -290, 54, 100, kastmoor, 6) + line([[-330, -44], [-330, -260]], 9) + line([[-330, -240], [-180, -60]], 4) + line([[60, -60], [60, -240]], 9) + line([[60, -220], [180, -70]], 4), 900, 620, 0.95), '#D6D2BF');
export const drawGreyShip = () => drawAnchored(`<path d="M980,396L-40,560V760Z" fill="${light}" fill-opacity=".35"/>` + group(shape([[-440, -30], [460, -66], [380, 80], [-390, 80]], '#6E7A78', 6) + box(-90, -130, 250, 92, '#7E8A87', 6) + box(-30, -210, 130, 80, '#7E8A87', 6) +
    box(10, -300, 46, 90, '#5D6866', 6) + line([[120, -130], [120, -330]], 7) + line([[90, -290], [150, -290]], 5) + box(-300, -76, 100, 44, '#5D6866', 5) + line([[-290, -62], [-410, -90]], 11) + box(230, -92, 90, 40, '#5D6866', 5) + line([[310, -78], [410, -106]], 11) +
    disc(-6, -232, 20, brass, 5), 980, 620, 0.9), '#4A5957');

// The train stops because the rails do.
export function drawEndOfTheLine() {
    const sleeper = (i) => { const t = i / 9; return line([[560 - t * 250, 560 + t * t * 330], [760 + t * 130, 560 + t * t * 330]], 8 + t * 16, '#8A6B47'); };
    return flat('#DDD9C6') + hills(540, 110, 280, 6, '#C9CDBE') + hills(560, 40, 180, 15, '#D8D5BD') + falling(60, 31, (x, y) => y < 520 ? line([[x, y], [x - 5, y + 20]], 2, '#B5BDB0') : '') +
        shape([[-20, 556], [1620, 556], [1620, 920], [-20, 920]], '#B9AE84') + repeat(40, (i) => bend([[(i * 173) % 1600, 600 + (i * 67) % 300], [(i * 173) % 1600 + 14, 584 + (i * 67) % 300], [(i * 173) % 1600 + 30, 600 + (i * 67) % 300]], 3, '#9C9169')) +
        repeat(10, sleeper) + line([[620, 556], [400, 910]], 13) + line([[700, 556], [820, 910]], 13) +
        box(560, 500, 200, 56, '#8A6B47', 6) + line([[580, 500], [580, 556]], 6) + line([[740, 500], [740, 556]], 6) + disc(660, 520, 16, kastmoor, 4) +
        person({ body: 12, hair: 39, lips: 13, brows: 2, nose: 5, eyes: 4 }, 880, 900, 470, { isMirrored: true }) + person({ body: 14, hair: 12, lips: 22, brows: 5, nose: 11, eyes: 5 }, 1140, 910, 440, { isMirrored: true }) +
        crowd({ from: -20, to: 330, y: 700, size: 80, rows: 2, seed: 14 });
}

function drawMills(areHeated) {
    const chimney = (x, top) => shape([[x, 640], [x + 10, top], [x + 62, top], [x + 72, 640]], kastmoor, 6) + line([[x + 4, top + 8], [x + 68, top + 8]], 13) +
        (areHeated ? smoke(x + 36, top - 16, { puffs: 7, drift: [38, -10], size: 15, ground: '#B9B5A6', seed: x }) : '');
    const washing = repeat(9, (i) => box(150 + i * 150, 742 + (i % 2) * 8, 74, 88, i % 3 ? '#C9C4B2' : light, 4));
    return flat('#CFC8B2') + hills(600, 130, 260, 3, '#BDBCA6') + [130, 300, 470, 640, 810, 980, 1150, 1320, 1490].map((x, i) => chimney(x, 240 + (i * 47) % 110)).join('') +
        house(-20, 660, 380, 130, { columns: 6, floors: 2, ground: dusk }) + house(420, 660, 420, 170, { columns: 7, floors: 2 }) + house(900, 660, 360, 140, { columns: 6, floors: 2, ground: dusk }) + house(1300, 660, 330, 160, { columns: 5, floors: 2 }) +
        shape([[-20, 656], [1620, 656], [1620, 920], [-20, 920]], '#B9AB8A') + bend([[-20, 740], [800, 764], [1620, 736]], 4) + washing +
        person({ body: 'light suit', hair: 6, lips: 23, brows: 12, nose: 20, beard: 10 }, 1330, 910, 420, { isMirrored: true });
}
export const drawSteelTown = () => drawMills(true);
export const drawMillsAtRest = () => drawMills(false);

// The president's name as it stands under laws.
export const drawSignature = (strokes) => strokes.map((points, i) =>
    bend(points.map(([x, y]) => [20 + x * 236, 250 - y * 236]), i < 3 ? 12 : 8, '#2F5061')).join('');
