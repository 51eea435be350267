// The pictures of the prologue: how the country came to where the story starts. Its years lie over their left half, and
// a small phone shows only their middle: faces are at home between 700 and 1240.
import { drawMap } from '../maps.mjs';
import { bareTree, bend, birds, blob, box, colours, crowd, disc, falling, flag, flat, group, hills, house, icon, lamp, line, person, pine, repeat, shape, smoke, water } from '../pen.mjs';

const { ink, light, paper, soft, kastmoor, vexla, brass, sea } = colours;
const night = '#26302F';
const dusk = '#D9CDB2';

export function drawParliamentSquare() {
    const [middle, base] = [800, 664];
    const columns = repeat(8, (i) => box(middle - 214 + i * 57, base - 232, 28, 172, light, 4));
    return flat(paper) + disc(1130, 250, 120, '#E3D3AE', 0) + birds([[420, 150, 22], [480, 190, 16], [1240, 120, 20], [360, 210, 13]]) +
        hills(600, 90, 420, 4, '#DCCFB0', 0) +
        house(-30, base, 250, 330, { columns: 4, floors: 4, ground: dusk, roof: 60 }) + house(1390, base, 260, 300, { columns: 4, floors: 3, ground: dusk, roof: 70 }) +
        house(300, base, 270, 210, { columns: 5, floors: 2 }) + house(1030, base, 270, 210, { columns: 5, floors: 2 }) +
        line([[290, base - 214], [580, base - 214]], 9) + line([[1020, base - 214], [1310, base - 214]], 9) +
        // the dome on its drum, the portico before it
        box(middle - 120, base - 384, 240, 100, light) + repeat(7, (i) => box(middle - 104 + i * 32, base - 366, 16, 66, ink, 0)) +
        blob([[middle - 128, base - 386], [middle - 112, base - 450], [middle - 58, base - 504], [middle, base - 520], [middle + 58, base - 504], [middle + 112, base - 450], [middle + 128, base - 386]], kastmoor) +
        repeat(3, (i) => bend([[middle - 62 + i * 62, base - 388], [middle - 46 + i * 46, base - 456], [middle - 8 + i * 8, base - 514]], 3, light)) +
        box(middle - 18, base - 552, 36, 34, light) + flag(middle, base - 552, 84) +
        box(middle - 236, base - 246, 472, 190, soft) + columns +
        shape([[middle - 262, base - 244], [middle, base - 328], [middle + 262, base - 244]], light) + disc(middle, base - 272, 20, brass, 4) +
        repeat(4, (i) => box(middle - 250 - i * 20, base - 60 + i * 16, 500 + i * 40, 17, light, 3.5)) +
        shape([[-20, base], [1620, base], [1620, 920], [-20, 920]], '#E2D6BA') +
        bareTree(248, 690, 330, 5) + bareTree(1358, 690, 350, 9) + lamp(470, 720, 190) + lamp(1130, 720, 190) +
        crowd({ from: -20, to: 1640, y: 716, size: 74, rows: 3, seed: 11 });
}

export function drawPortAtNight() {
    const crane = (x, base, scale, isMirrored) => group(
        line([[0, 0], [34, -300]], 11) + line([[110, 0], [76, -300]], 11) + line([[14, -120], [96, -120]], 7) + line([[14, -120], [84, -230]], 6) + line([[96, -120], [28, -230]], 6) +
        box(8, -352, 96, 56, ink, 0) + box(26, -340, 26, 22, brass, 0) + line([[60, -340], [330, -470]], 12) + line([[60, -352], [60, -420]], 9) + line([[60, -420], [328, -470]], 4) + line([[326, -468], [326, -250]], 3) + box(308, -250, 38, 34, ink, 0), x, base, isMirrored ? `${-scale} ${scale}` : scale);
    const windows = repeat(9, (i) => disc(612 + i * 46, 654, 8, brass, 0));
    return flat(night) + falling(70, 5, (x, y, size) => y < 420 ? disc(x, y, 1 + size * 1.8, light, 0) : '') +
        disc(520, 210, 66, light, 0) + disc(548, 194, 60, night, 0) +
        `<path d="M1268,264L-40,60V330Z" fill="${light}" fill-opacity=".16"/><path d="M1268,264L1660,190V350Z" fill="${light}" fill-opacity=".16"/>` +
        hills(610, 70, 300, 8, '#1A2221', 0) +
        `<rect y="600" width="1600" height="300" fill="#31403E"/>` + water(620, 900, 6, '#566A66', 80) +
        repeat(7, (i) => bend([[470 + i * 6, 640 + i * 34], [520, 644 + i * 34], [570 - i * 6, 640 + i * 34]], 5, '#C9CDBE')) +
        // the lighthouse on its rock
        blob([[1080, 640], [1130, 590], [1210, 574], [1340, 580], [1440, 610], [1520, 660], [1300, 690]], ink, 0) +
        shape([[1226, 580], [1240, 306], [1296, 306], [1312, 580]], light, 5) + shape([[1232, 486], [1235, 414], [1302, 414], [1306, 486]], kastmoor, 4) +
        box(1226, 292, 84, 14, ink, 0) + box(1242, 240, 52, 52, brass, 5) + shape([[1230, 240], [1268, 206], [1306, 240]], ink, 3) +
        // the steamer at the quay
        box(700, 486, 210, 76, light) + box(736, 430, 130, 58, light) + repeat(5, (i) => box(718 + i * 38, 508, 20, 22, brass, 3)) + repeat(3, (i) => box(752 + i * 38, 446, 20, 20, brass, 3)) +
        box(784, 336, 46, 94, kastmoor) + line([[782, 360], [832, 360]], 12, light) + smoke(808, 316, { puffs: 8, drift: [-34, -18], size: 15, ground: '#4A5957' }) +
        line([[1000, 570], [1000, 400]], 7) + line([[1000, 420], [900, 560]], 3) + line([[610, 570], [610, 420]], 7) + line([[610, 440], [700, 560]], 3) +
        shape([[540, 566], [1080, 556], [1030, 700], [600, 700]], ink, 4, light) + line([[590, 684], [1036, 684]], 8, kastmoor) + windows +
        crane(60, 736, 1, false) + crane(330, 744, 0.72, false) +
        shape([[-20, 736], [1620, 736], [1620, 920], [-20, 920]], '#151A19', 5, '#566A66') +
        repeat(9, (i) => box(90 + i * 180, 736, 26, 34, ink, 4, '#566A66')) + lamp(430, 840, 250, { post: '#0E1211' }) + lamp(1180, 840, 250, { post: '#0E1211' }) +
        `<ellipse cx="430" cy="846" rx="170" ry="24" fill="${brass}" fill-opacity=".35"/><ellipse cx="1180" cy="846" rx="170" ry="24" fill="${brass}" fill-opacity=".35"/>` +
        crowd({ from: 540, to: 600, y: 756, size: 96, rows: 1, seed: 3, grounds: [soft] });
}

function drawViaduct(hasSnow) {
    const arches = repeat(9, (i) => {
        const x = -40 + i * 190;
        return blob([[x + 28, 760], [x + 28, 600], [x + 50, 548], [x + 95, 530], [x + 140, 548], [x + 162, 600], [x + 162, 760]], '#D5DACE', 4);
    });
    const carriage = (x) => box(x, 398, 190, 72, vexla) + repeat(5, (i) => box(x + 15 + i * 34, 412, 22, 26, light, 3)) + line([[x - 4, 396], [x + 194, 396]], 9) +
        disc(x + 40, 476, 14, soft, 5) + disc(x + 150, 476, 14, soft, 5);
    const engine = group(box(-4, 372, 84, 98, kastmoor) + box(14, 388, 44, 34, light, 3) + line([[-16, 370], [92, 370]], 11) + box(80, 404, 170, 62, ink, 5) +
        shape([[206, 404], [198, 344], [240, 344], [232, 404]], ink) + box(130, 384, 32, 22, brass, 4) + disc(250, 434, 24, soft, 5) +
        shape([[244, 470], [300, 492], [236, 492]], ink, 3) + [20, 78, 136, 196].map((x, i) => disc(x, 476, i ? 18 : 14, kastmoor, 6)).join('') + line([[70, 478], [200, 478]], 6), 860, 0);
    return flat('#E9E4D4') + disc(1220, 190, 70, '#F3D9A4', 0) +
        hills(430, 300, 260, 12, '#C9CDBE') + hills(470, 180, 190, 31, '#DFE0D2') + hills(560, 120, 330, 7, light) +
        falling(26, 9, (x, y, size) => y > 300 ? pine(x, 470 + y * 0.08, 40 + size * 34) : '') +
        smoke(1078, 326, { puffs: 16, drift: [-46, -9], size: 20 }) +
        `<rect y="700" width="1600" height="200" fill="${sea}"/>` + water(720, 890, 8, '#8FA69F', 60) +
        box(-30, 490, 1660, 300, '#D8C6A0') + arches + `<rect y="770" width="1600" height="130" fill="${sea}"/>` + water(776, 900, 3, '#8FA69F', 70) +
        repeat(60, (i) => box(i * 27 - 4, 506 + (i % 2) * 10, 24, 7, '#B79F74', 0)) + line([[-20, 494], [1620, 494]], 13) +
        repeat(6, (i) => line([[120 + i * 280, 492], [120 + i * 280, 330]], 6) + line([[98 + i * 280, 346], [142 + i * 280, 346]], 5) +
            bend([[120 + i * 280, 346], [260 + i * 280, 372], [400 + i * 280, 346]], 2)) +
        [60, 260, 460, 660].map(carriage).join('') + engine +
        [['M', 70], ['M', 1480]].map(([, x], i) => pine(x, 900, 300 - i * 40)).join('') + pine(180, 910, 200) + pine(1560, 910, 330) +
        (hasSnow ? falling(150, 21, (x, y, size) => disc(x, y, 2 + size * 3.4, '#FFFFFF', 0)) : '');
}
export const drawRailway = () => drawViaduct(true);
export const drawRailwayInMay = () => drawViaduct(false);

export function drawBallot() {
    const slip = (x, y, turn) => group(box(-70, -96, 140, 190, light, 5) + repeat(4, (i) => box(-48, -66 + i * 38, 20, 20, light, 3.5) + line([[-12, -56 + i * 38], [46, -56 + i * 38]], 5, soft)) +
        line([[-46, -24], [-38, -14], [-22, -42]], 6, kastmoor), x, y, 1, turn);
    return flat(dusk) + repeat(9, (i) => box(i * 190 - 40, -20, 96, 560, i % 2 ? '#D2C4A4' : '#CFC09E', 0)) +
        box(-20, 40, 260, 420, '#C6CFC6', 6) + line([[110, 44], [110, 456]], 6) + line([[-20, 240], [240, 240]], 6) +
        box(1360, 40, 260, 420, '#C6CFC6', 6) + line([[1490, 44], [1490, 456]], 6) + line([[1360, 240], [1620, 240]], 6) +
        flag(800, 470, 430, kastmoor, 260) +
        person({ body: 17, hair: 43, lips: 20, brows: 6 }, 1110, 700, 440, { isMirrored: true }) +
        shape([[-20, 684], [1620, 684], [1620, 920], [-20, 920]], kastmoor, 7) + line([[-20, 720], [1620, 720]], 4, '#A85A55') +
        slip(800, 372, -7) +
        shape([[560, 456], [1040, 456], [1090, 520], [510, 520]], light, 7) + line([[668, 486], [932, 486]], 15) +
        box(510, 520, 580, 290, light, 7) + box(548, 556, 504, 218, light, 3.5) +
        disc(800, 664, 66, kastmoor, 5) + shape([[800, 616], [814, 650], [850, 652], [822, 674], [832, 710], [800, 690], [768, 710], [778, 674], [750, 652], [786, 650]], light, 0) +
        line([[510, 810], [1090, 810]], 10) + slip(250, 812, 78) + slip(1330, 806, -64);
}

export function drawStrike() {
    const chimney = (x, top, wide) => shape([[x, 560], [x + 8, top], [x + wide - 8, top], [x + wide, 560]], kastmoor) + line([[x + 2, top + 6], [x + wide - 2, top + 6]], 14) + line([[x + 8, top + 44], [x + wide - 8, top + 44]], 7, light);
    const sawtooth = repeat(6, (i) => shape([[440 + i * 130, 430], [440 + i * 130, 330], [570 + i * 130, 430]], i % 2 ? dusk : light));
    const banner = (x, y, wide, tall, ground, turn) => group(line([[0, 0], [0, 250]], 8) + box(-wide / 2, -tall, wide, tall, ground, 5) + repeat(3, (i) =>
        bend([[-wide * 0.34, -tall * 0.74 + i * tall * 0.25], [0, -tall * 0.71 + i * tall * 0.25], [wide * (0.34 - i * 0.08), -tall * 0.74 + i * tall * 0.25]], 7, ground === light ? ink : light)), x, y, 1, turn);
    return flat('#DDD2B8') + smoke(170, 130, { puffs: 5, drift: [16, -20], size: 12, ground: '#CFC3A6' }) +
        chimney(130, 160, 90) + chimney(300, 220, 80) + chimney(1290, 130, 96) +
        house(-20, 640, 460, 250, { columns: 6, floors: 3, ground: '#CDBB94' }) + sawtooth + box(436, 430, 790, 210, light) + repeat(9, (i) => box(462 + i * 84, 462, 52, 76, soft, 4)) +
        house(1226, 640, 400, 290, { columns: 5, floors: 3, ground: '#CDBB94' }) +
        // the locked gate
        box(570, 470, 34, 190, dusk) + box(996, 470, 34, 190, dusk) + box(604, 500, 392, 160, '#8E8268', 0) +
        repeat(15, (i) => line([[618 + i * 26, 656], [618 + i * 26, 490]], 6)) + line([[604, 520], [996, 520]], 7) + line([[604, 620], [996, 620]], 7) +
        line([[800, 660], [800, 480]], 10) + bend([[776, 570], [800, 596], [824, 570]], 7, brass) + box(786, 584, 28, 26, brass, 4) +
        shape([[-20, 650], [1620, 650], [1620, 920], [-20, 920]], '#CFC2A2') +
        banner(260, 560, 220, 110, kastmoor, -5) + banner(620, 600, 150, 96, light, 4) + banner(1040, 570, 240, 116, vexla, 3) + banner(1400, 590, 170, 96, light, -6) + flag(840, 760, 310) +
        crowd({ from: -20, to: 1640, y: 690, size: 88, rows: 3, seed: 27 });
}

export function drawCabinetRoom() {
    const pane = (x) => box(x, 70, 250, 440, '#3A4745', 8) + line([[x + 125, 74], [x + 125, 506]], 8) + line([[x, 216], [x + 250, 216]], 8) + line([[x, 362], [x + 250, 362]], 8);
    const rain = falling(120, 14, (x, y, size) => {
        const column = [150, 1200].find((left) => x > left + 10 && x < left + 236);
        return column && y > 80 && y < 470 ? line([[x, y], [x - 6, y + 14 + size * 18]], 2, '#A9B8B2') : '';
    });
    const curtain = (x) => shape([[x, 52], [x + 92, 52], [x + 80, 250], [x + 96, 566], [x - 6, 566], [x + 12, 250]], kastmoor) +
        bend([[x + 32, 60], [x + 34, 250], [x + 28, 558]], 3, '#A85A55') + bend([[x + 62, 60], [x + 58, 250], [x + 66, 558]], 3, '#A85A55');
    const rod = (x) => line([[x, 46], [x + 420, 46]], 11, brass);
    return flat('#CDBE9C') + repeat(17, (i) => line([[i * 100, -10], [i * 100, 640]], 2, '#BFAE88')) + line([[-20, 600], [1620, 600]], 8) +
        pane(150) + pane(1200) + rain + curtain(84) + curtain(376) + curtain(1134) + curtain(1426) + rod(66) + rod(1116) +
        box(630, 40, 340, 250, brass, 6) + group(`<svg width="304" height="214" viewBox="300 120 1400 880" preserveAspectRatio="xMidYMid slice">${drawMap('Base', { isNamed: false })}</svg>`, 648, 58) + box(648, 58, 304, 214, 'none', 4) +
        person({ body: 20, hair: 25, lips: 4, brows: 4 }, 800, 720, 520) +
        shape([[-20, 676], [1620, 676], [1620, 920], [-20, 920]], '#6B4A2F', 7) + line([[-20, 712], [1620, 712]], 4, '#9A7650') +
        // lamp, papers, telephone, cups
        `<path d="M1020,560L900,720H1240L1120,560Z" fill="${light}" fill-opacity=".35"/>` +
        line([[1070, 716], [1070, 560]], 10) + box(1030, 712, 80, 16, brass) + blob([[1010, 566], [1024, 514], [1070, 496], [1116, 514], [1130, 566]], vexla) +
        [[520, 790, -12], [660, 812, 5], [820, 792, -4]].map(([x, y, turn]) => group(box(-80, -44, 160, 96, light, 4.5) + repeat(4, (i) => line([[-60, -20 + i * 16], [50 - i * 12, -20 + i * 16]], 3.5, soft)), x, y, 1, turn)).join('') +
        icon('rotary-phone', 1150, 800, 150) +
        [[250, 800], [1000, 830]].map(([x, y]) => shape([[x - 34, y - 30], [x + 34, y - 30], [x + 24, y + 22], [x - 24, y + 22]], light, 4.5) + bend([[x + 30, y - 20], [x + 56, y - 8], [x + 28, y + 8]], 5) + line([[x - 50, y + 26], [x + 50, y + 26]], 7)).join('');
}
