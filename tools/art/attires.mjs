// Clothes of our own for the portraits, in the hand of the others and drawn
// over one of them: the shirt with a white tie (19) or a dark one (20).

const silhouette = 'M1304.4 692.5.7 689.2S34 479.5 96.9 360.3c73-138.7 173.6-266 400-320.3 9-2.1 96.1 44.3 128.4 60.3 15 7.4 77.1 2.9 77.1 2.9l110.8-54.9s130.4 42 196.6 79.3c84.2 47.3 179.2 187 223 296 46.6 115.8 71.6 269 71.6 269Z';

const within = (drawing) =>
    `<clipPath id="body"><path d="${silhouette}"/></clipPath><g clip-path="url(#body)">${drawing}</g>`;
const stroke = (d, colour, width = 14) =>
    `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`;
const fill = (d, colour) => `<path d="${d}" fill="${colour}"/>`;

// The two halves of an open jacket, under the shirt's collar.
const jacket = 'M-20,60L370,92L480,150Q560,420 640,720H-20Z M1340,60L930,98L856,160Q850,430 800,720H1340Z';
const lapels = 'M420,122Q380,200 372,300L452,318L424,384Q520,560 628,700M900,124Q950,210 958,300L878,322L916,386Q880,560 806,700';
const sleeves = 'M288,410C240,480 226,580 218,700M1018,406C1070,490 1096,590 1116,700';
const edge = 'M480,156Q560,420 640,720M856,164Q850,430 800,720';

const buttons = [270, 390, 510, 630].map((y) => `<circle cx="${690 + y / 40}" cy="${y}" r="17" fill="#fff"/>`).join('');
const ribbons = [0, 1, 2].map((i) =>
    `<path d="M${850 + i * 62},380h48v30h-48z" fill="${i === 1 ? '#000' : '#fff'}" stroke="#fff" stroke-width="8"/>`).join('');
const medal = fill('M902,440l13,30 32,3 -24,22 7,32 -28,-17 -28,17 7,-32 -24,-22 32,-3z', '#fff');

export const attires = {
    'dark suit': {
        over: 19,
        drawing: within(fill(jacket, '#000') + stroke(lapels, '#fff', 10) + stroke(sleeves, '#fff', 10)),
    },
    'light suit': {
        over: 20,
        drawing: within(stroke(edge + lapels, '#000')),
    },
    'uniform': {
        over: 21,
        drawing: within(fill('M-20,0H1340V720H-20Z', '#000') +
            fill('M505,28Q600,130 690,134Q770,128 815,36L850,74Q800,190 700,206Q570,190 470,60Z', '#000') +
            stroke('M470,62Q570,190 694,206Q800,190 856,72M694,140V206', '#fff', 10) +
            stroke('M694,206Q712,420 720,700', '#fff', 10) + stroke(sleeves, '#fff', 10) +
            stroke('M180,262L330,138L392,190L236,322ZM1186,262L1046,138L984,186L1122,318Z', '#fff', 10) +
            buttons + ribbons + medal),
    },
};
