// The pictures on the cards of units: who waits there, and for whom.
import { bend, birds, blob, box, colours, crowd, disc, flat, group, hills, line, repeat, shape, smoke, water } from '../pen.mjs';

const { ink, light, soft, brass } = colours;
const sky = '#D9DCCF';
const olive = '#7B8470';

const gun = (x, y, size) => group(
    line([[0, 0], [-250, -86]], 34) + line([[-196, -68], [-258, -89]], 44) + disc(26, 34, 64, soft, 8) + disc(26, 34, 18, light, 7) +
    shape([[-40, -34], [-8, -86], [70, -70], [96, 40], [30, 50]], olive, 8), x, y, size);

const ship = (x, y, size, hull = ink) => group(
    shape([[-170, 0], [190, 0], [150, 52], [-140, 52]], hull, 5, light) + box(-60, -44, 150, 44, soft) + box(-10, -92, 70, 50, soft) +
    line([[24, -92], [24, -160]], 8) + line([[-140, -16], [-70, -28]], 9) + line([[160, -16], [100, -28]], 9), x, y, size);

const tank = (x, y, size, ground = olive) => group(
    shape([[-210, -10], [-170, -70], [180, -70], [220, -10]], ground, 8) + shape([[-90, -70], [-66, -132], [70, -132], [104, -70]], ground, 8) +
    line([[-84, -104], [-290, -122]], 20) + line([[-250, -118], [-296, -122]], 30) + box(-10, -154, 56, 22, soft, 6) +
    blob([[-230, 20], [-190, -14], [190, -14], [232, 20], [190, 62], [-190, 62]], ink, 8) +
    repeat(5, (i) => disc(-156 + i * 78, 24, 27, soft, 6) + disc(-156 + i * 78, 24, 8, light, 4)), x, y, size);

const seaTo = (bottom) => `<rect y="330" width="1600" height="600" fill="#B7C7BF"/>` + water(340, bottom, 9, '#7E958D', 80);

// Boys behind a wall by the sea, and who they look at.
export const drawBattery = () => flat(sky) + hills(330, 60, 240, 21, '#C3CBBE', 4) + seaTo(620) + ship(420, 372, 1.15) + birds([[760, 130, 30], [860, 190, 22]]) +
    shape([[-20, 560], [1620, 520], [1620, 920], [-20, 920]], '#B9AB90', 9) + repeat(8, (i) => line([[i * 210 + 30, 566 - i * 5], [i * 210 + 36, 640 - i * 5]], 5, soft)) +
    line([[-20, 644], [1620, 604]], 5, soft) + gun(1180, 500, 1.25) +
    crowd({ from: 60, to: 1560, y: 640, size: 190, rows: 1, seed: 4, grounds: ['#8A9478', '#77826A'], hasHelmets: true });

// They drive as far as the road is drawn.
export const drawTanks = () => flat(sky) + hills(420, 150, 300, 8, '#C3CBBE', 5) + hills(480, 60, 200, 3, '#CDC7A9', 5) + birds([[300, 170, 28], [390, 130, 20]]) +
    shape([[-20, 470], [1620, 490], [1620, 920], [-20, 920]], '#CDBB8F', 7) + shape([[-20, 640], [1620, 560], [1620, 700], [-20, 840]], '#B9AB90', 6) +
    smoke(1440, 500, { puffs: 7, drift: [30, -10], size: 18 }) + tank(1240, 560, 0.72, '#8A9478') + tank(560, 660, 1.25) +
    repeat(26, (i) => bend([[(i * 173) % 1600, 780 + (i * 67) % 100], [(i * 173) % 1600 + 14, 762 + (i * 67) % 100], [(i * 173) % 1600 + 30, 780 + (i * 67) % 100]], 4, '#8E8560'));

// A fleet that has been counted.
export const drawShips = () => flat(sky) + hills(330, 70, 260, 14, '#C3CBBE', 4) + seaTo(900) + birds([[1180, 160, 30], [1270, 210, 22]]) +
    smoke(1170, 250, { puffs: 6, drift: [34, -12], size: 14 }) + ship(1160, 420, 1.1, '#5D6866') + smoke(560, 300, { puffs: 9, drift: [-40, -16], size: 22 }) +
    ship(600, 580, 2.5) + disc(660, 470, 14, brass, 5);
