// The plain marks that no icon set draws quietly enough: 512 units square.

const line = (d, width = 44) =>
    `<path d="${d}" fill="none" stroke="currentColor" stroke-width="${width}" stroke-linecap="square" stroke-linejoin="miter"/>`;
const solid = (d) => `<path d="${d}" fill="currentColor"/>`;
const ring = (radius, width) =>
    `<circle cx="256" cy="256" r="${radius}" fill="none" stroke="currentColor" stroke-width="${width}"/>`;

// A gamepad's round button: a ring around what is printed on it.
const button = (print) => ring(232, 24) + print;
const label = (text, size, y) =>
    `<text x="256" y="${y}" font-family="Rubik" font-weight="700" font-size="${size}" text-anchor="middle" fill="currentColor">${text}</text>`;
const letter = (text) => button(label(text, 280, 356));
const shoulderShape = 'M24,388V196Q24,124 96,124H416Q488,124 488,196V388Z';
const shoulder = (text) =>
    `<path d="${shoulderShape}" fill="none" stroke="currentColor" stroke-width="24"/>${label(text, 190, 322)}`;
// A stick that is moved, with the ways that it goes, and one that is pressed in.
const moved = (name) => ring(164, 24) + label(name, 240, 341) +
    [0, 90, 180, 270].map((turn) => `<g transform="rotate(${turn} 256 256)">${solid('M256,-12L314,56H198Z')}</g>`).join('');
const pressed = (name) => ring(232, 24) +
    `<mask id="print"><rect width="512" height="512" fill="white"/><g color="black">${label(name, 250, 345)}</g></mask>` +
    `<circle cx="256" cy="256" r="190" fill="currentColor" mask="url(#print)"/>`;

// A lorry with a canvas cover: the sets have only ones that are younger than this war.
const wheels = [116, 396];
const lorry = `<mask id="arches"><rect width="512" height="512" fill="white"/>` +
    wheels.map((x) => `<circle cx="${x}" cy="372" r="70" fill="black"/>`).join('') + '</mask>' +
    `<g mask="url(#arches)">${solid('M16,116Q16,92 40,92H96V288H16ZM112,92H204V288H112ZM220,92H276Q300,92 300,116V288H220Z')}` +
    `<path d="M324,152H404L436,228L476,236Q496,240 496,260V348H16V304H324ZM348,176V232H410L388,176Z" fill="currentColor" fill-rule="evenodd"/></g>` +
    wheels.map((x) => `<circle cx="${x}" cy="372" r="40" fill="none" stroke="currentColor" stroke-width="28"/>`).join('');

export const glyphs = {
    'close': line('M112,112L400,400M400,112L112,400'),
    'minimise': line('M96,256H416'),
    'plus': line('M256,96V416M96,256H416'),
    'check': line('M84,268L204,388L432,140', 52),
    'chevron-left': line('M324,84L152,256L324,428'),
    'chevron-right': line('M188,84L360,256L188,428'),
    'chevron-up': line('M84,340L256,168L428,340'),
    'chevron-down': line('M84,172L256,344L428,172'),
    'arrow-right': line('M64,256H440M288,96L448,256L288,416', 40),
    'menu': line('M80,128H432M80,256H432M80,384H432'),
    'dot': `<circle cx="256" cy="256" r="120" fill="currentColor"/>`,
    'badge': `<circle cx="256" cy="256" r="256" fill="currentColor"/>`,
    'ring': ring(226, 28),
    'square': solid('M0,0H512V512H0Z'),
    'checkbox': line('M72,72H440V440H72Z', 28),
    'computer-mouse': line('M136,200Q136,48 256,48T376,200V312Q376,464 256,464T136,312ZM136,216H376M256,60V204', 28),
    'lorry': lorry,
    'diamond': solid('M256,16L496,256L256,496L16,256Z'),

    'pad-a': letter('A'),
    'pad-b': letter('B'),
    'pad-x': letter('X'),
    'pad-y': letter('Y'),
    'pad-cross': button(line('M168,168L344,344M344,168L168,344', 36)),
    'pad-circle': button(ring(108, 36)),
    'pad-square': button(line('M164,164H348V348H164Z', 36)),
    'pad-triangle': button(line('M256,132L372,332H140Z', 36)),
    'pad-shoulder': solid(shoulderShape),
    'pad-lb': shoulder('LB'),
    'pad-rb': shoulder('RB'),
    'pad-l1': shoulder('L1'),
    'pad-r1': shoulder('R1'),
    'pad-lt': shoulder('LT'),
    'pad-rt': shoulder('RT'),
    'pad-l2': shoulder('L2'),
    'pad-r2': shoulder('R2'),
    'pad-menu': button(line('M160,184H352M160,256H352M160,328H352', 32)),
    'pad-view': button(line('M152,168H296V296H152ZM232,344H360V232', 28)),
    'pad-stick-left': moved('L'),
    'pad-stick-right': moved('R'),
    'pad-stick-left-pressed': pressed('L'),
    'pad-stick-right-pressed': pressed('R'),
};
