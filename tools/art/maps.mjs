// Draws the maps of maps.json: a picture, a coarser one of all that lies around
// it, a mask in which every region has a colour of its own, see-through pictures
// of what the story adds, and a list of where everything lies.
import { contours } from 'd3-contour';
import { Delaunay } from 'd3-delaunay';
import fs from 'node:fs';
import path from 'node:path';
import { colours, crumple, curve, fill, makeRandom, noise, pathOf, straight, stroke } from './ink.mjs';
import { renderPicture } from './render.mjs';
import { areaOf, drawFire, drawIce, pieces } from './traces.mjs';

export const sources = ['ink.mjs', 'render.mjs', 'traces.mjs'];

// The drawing's units; the picture has more pixels.
const [width, height] = [1920, 1080];
const pictureWidth = 3072;
const pixelsAround = 0.75; // for each unit
const pixelsOfLayers = 3;
const maskWidth = 2048;

export const readMaps = () => JSON.parse(fs.readFileSync(new URL('maps.json', import.meta.url), 'utf8'));

export const jobs = () => [...Object.keys(pieces).map((piece) => ({ files: [`loadable/Maps/${piece}.png`], piece })), ...Object.entries(readMaps()).filter(([, { of }]) => !of).flatMap(([name, map]) => [
    { files: [`loadable/Maps/${name}.png`], map },
    { files: [`loadable/Maps/${name}_around.png`], map, isAround: true },
    { files: [`loadable/Maps/${name}_regions.png`, `loadable/Maps/${name}.json`], map },
    ...(map.layers ?? []).map((layer) => ({ files: [`loadable/Maps/${name}_${layer.name}.png`], map, layer })),
])];

export function make({ files: [file, list], map, isAround, layer, piece }, root) {
    if (piece) return renderPicture(pieces[piece](), path.join(root, file));
    if (layer) {
        const drawing = new MapDrawing(map, areaOf(layer));
        return renderPicture(drawing.drawLayer(layer), path.join(root, file), drawing.area[2] * pixelsOfLayers);
    }
    if (isAround) {
        const drawing = new MapDrawing(map, map.around);
        return renderPicture(drawing.draw(), path.join(root, file), Math.round(map.around[2] * pixelsAround));
    }
    const drawing = new MapDrawing(map);
    if (!list) return renderPicture(drawing.draw(), path.join(root, file), pictureWidth);
    // Countries go on beyond the picture.
    renderPicture(new MapDrawing(map, map.around).drawRegions(), path.join(root, file), maskWidth);
    fs.writeFileSync(path.join(root, list), JSON.stringify(drawing.listPlaces(), null, 1));
}

// A map as a part of another picture, with or without its lettering.
export function drawMap(name, { isNamed }) {
    const map = readMaps()[name];
    return new MapDrawing(isNamed ? map : { ...map, names: [], places: [], compass: null }).draw();
}

export class MapDrawing {
    // The area is what the picture shows: left, top, width and height.
    constructor(map, area = [0, 0, width, height]) {
        this.map = map;
        this.area = area;
        const { size = 190, amount = 34, seed = 3 } = map.ground ?? {};
        this.bend = map.bend ?? ((point) => crumple(point, size, amount, seed, 6));
        this.bendBorder = map.bendBorder ?? this.bend;
        this.lands = map.lands.map((land) => ({ ...land, coast: curve(land.shape, { closed: true, step: 3 }).map(this.bend) }));
        this.regions = this.lands.map((land) => this.divide(land));
        this.borders = this.lands.map((land) => this.findBorders(land));
    }

    // Regions are the ground nearest to each of a land's seats.
    divide({ seats = [] }) {
        return cells(seats, this.map.around).map((corners, i) => ({
            ...seats[i],
            shape: sidesOf(corners).flatMap(([from, to]) => straight(from, to).slice(0, -1)).map(this.bendBorder),
        }));
    }

    // Every side between two regions once, or its dashes would fill each other's gaps.
    findBorders({ seats = [] }) {
        const sides = cells(seats, this.map.around).flatMap(sidesOf);
        const once = new Map(sides.map((side) => [side.map(([x, y]) => `${x.toFixed(2)} ${y.toFixed(2)}`).sort().join(), side]));
        return [...once.values()].map(([from, to]) => straight(from, to).map(this.bendBorder));
    }

    draw() {
        const { map, lands, area: [left, top, wide, high] } = this;
        const names = map.names ?? [];
        const random = makeRandom(map.seed ?? 5);
        return svg([
            `<rect x="${left - 20}" y="${top - 20}" width="${wide + 40}" height="${high + 40}" fill="${colours.sea}"/>`,
            this.drawWaves(),
            ...this.findBorders({ seats: map.waters }).map(drawWaterBorder),
            ...lands.map((land, i) => this.drawLand(land, i)),
            ...names.filter(({ kind }) => kind === 'country').map(drawName),
            `<clipPath id="lands"><path d="${lands.map(({ coast }) => pathOf(coast, true)).join('')}"/></clipPath>`,
            '<g clip-path="url(#lands)">',
            ...(map.rivers ?? []).map((river, i) => this.drawRiver(river, i)),
            ...(map.fields ?? []).map((area) => drawFields(area, random)),
            ...(map.railways ?? []).map((line) => this.drawRailway(line)),
            ...(map.surveyed ?? []).map(drawSurvey),
            ...(map.woods ?? []).map((area) => this.drawWood(area, random)),
            '</g>',
            ...(map.mountains ?? []).map((area) => this.drawMountains(area, random)),
            ...(map.places ?? []).filter(({ kind }) => kind !== 'sea').map(({ at }) => drawTown(at)),
            ...lands.map(({ coast, quiet }, i) =>
                stroke(coast, quiet ? 2.2 : 3.6, quiet ? colours.soft : colours.ink, { closed: true, seed: i + 9 })),
            ...names.filter(({ kind }) => kind !== 'country').map(drawName),
            map.compass ? drawCompass(map.compass) : '',
        ].join('\n'), this.area);
    }

    drawLayer({ railways = [], fires = [], ice = [] }) {
        const coasts = this.lands.map(({ coast }) => coast);
        return svg([
            ...railways.map((line) => this.drawRailway(line)),
            ...ice.map((harbour, i) => drawIce(harbour, coasts, i + 5)),
            ...fires.map(drawFire),
        ].join(''), this.area);
    }

    // Lines of equal distance from the shore, fainter the farther out.
    drawWaves() {
        const cell = 4;
        const [left, top, wide, high] = this.area;
        const [columns, rows] = [wide, high].map((side) => Math.ceil(side / cell) + 40);
        const distance = this.measureSea(columns, rows, cell);
        const levels = Array.from({ length: 10 }, (_, i) => 7 + i * 7 + i * i * 0.7);
        return contours().size([columns, rows]).thresholds(levels)(distance).map(({ value, coordinates }, i) => {
            const lines = coordinates.flat().map((ring) =>
                pathOf(ring.map(([x, y]) => [left + (x - 20) * cell, top + (y - 20) * cell]), true));
            const opacity = (0.56 * (1 - i / 10.5)).toFixed(2);
            return `<path d="${lines.join('')}" fill="none" stroke="${colours.seaInk}" stroke-opacity="${opacity}" stroke-width="1.1"/>`;
        }).join('');
    }

    // Distance from the nearest shore for every cell. The land, which is drawn
    // later, hides the lines on its own side.
    measureSea(columns, rows, cell) {
        const [left, top] = this.area;
        const shore = this.lands.flatMap(({ coast }) => coast.filter((_, i) => i % 3 === 0));
        const nearest = Delaunay.from(shore);
        const result = new Float64Array(columns * rows);
        let found = 0;
        for (let row = 0; row < rows; ++row) {
            for (let column = 0; column < columns; ++column) {
                const point = [left + (column + 0.5 - 20) * cell, top + (row + 0.5 - 20) * cell];
                found = nearest.find(...point, found);
                const away = Math.hypot(shore[found][0] - point[0], shore[found][1] - point[1]);
                result[row * columns + column] = away + 2.5 * noise(point[0] / 26, point[1] / 26, 4);
            }
        }
        return result;
    }

    drawLand({ coast, quiet, accent, colour }, index) {
        const id = `land${index}`;
        const tints = ['#E7D3B1', '#DFC9A6', '#EAD9BB', '#E2CFAB', '#E9D6B4', '#DCC39C'];
        const regions = this.regions[index];
        const borders = this.borders[index].map((line) =>
            `<path d="${pathOf(line)}" fill="none" stroke="${accent}" stroke-opacity=".6" stroke-width="1.6" stroke-dasharray="9 5"/>`);
        return [
            `<clipPath id="${id}"><path d="${pathOf(coast, true)}"/></clipPath>`,
            fill(coast, colour ?? (quiet ? colours.quietLand : colours.land)),
            `<g clip-path="url(#${id})">`,
            ...regions.map(({ shape, colour: tint }, i) => fill(shape, tint ?? tints[i % tints.length])),
            `<path d="${pathOf(coast, true)}" fill="none" stroke="${quiet ? '#B9AF95' : '#C9AE83'}" stroke-opacity=".55" stroke-width="14"/>`,
            ...borders,
            '</g>',
        ].join('');
    }

    drawRiver({ course, width: mouth = 6 }, index) {
        const line = curve(course, { step: 4 }).map((point) => crumple(point, 60, 12, 21 + index, 2)).map(this.bend);
        const grow = (t) => 0.22 + 0.78 * t;
        return stroke(line, mouth + 1.6, '#5F7A72', { widthAt: grow, seed: index }) +
            stroke(line, mouth, '#9DB5AD', { widthAt: grow, seed: index });
    }

    drawRailway(stations) {
        const line = pathOf(railwayOf(stations));
        return `<path d="${line}" fill="none" stroke="${colours.soft}" stroke-width="1.5"/>` +
            `<path d="${line}" fill="none" stroke="${colours.soft}" stroke-width="7" stroke-dasharray="1.5 8"/>`;
    }

    drawMountains({ ridge, peaks, size = 40, spread = 26 }, random) {
        const spine = curve(ridge, { step: 2 });
        const tops = scatter(peaks, size * 0.52, () => {
            const t = random();
            const [x, y] = spine[Math.floor(t * (spine.length - 1))];
            const off = (random() + random() - 1) * spread;
            return [x + (random() - 0.5) * spread * 1.5, y + off, size * (1.12 - Math.abs(off) / spread * 0.6) * (0.8 + 0.4 * random())];
        });
        return tops.map(([x, y, tall], i) => drawPeak(x, y, tall, random, i)).join('');
    }

    drawWood({ around, trees, spread }, random) {
        const spots = scatter(trees, 11, () => {
            const [angle, reach] = [random() * Math.PI * 2, Math.sqrt(random())];
            return [around[0] + Math.cos(angle) * reach * spread[0], around[1] + Math.sin(angle) * reach * spread[1], 9 + random() * 5];
        });
        return spots.map(([x, y, tall], i) => drawTree(x, y, tall, i)).join('');
    }

    drawRegions() {
        const painted = this.lands.map(({ coast, mask }, i) => [
            `<clipPath id="land${i}"><path d="${pathOf(coast, true)}"/></clipPath><g clip-path="url(#land${i})">`,
            mask ? fill(coast, mask) : '',
            ...this.regions[i].map(({ shape, mask: colour }) => colour ? fill(shape, colour) : ''),
            '</g>',
        ].join(''));
        return svg(`<g shape-rendering="crispEdges">${painted.join('')}</g>`, this.area);
    }

    listPlaces() {
        const share = ([x, y]) => ({ x: +(x / width).toFixed(4), y: +(y / height).toFixed(4) });
        const regions = this.lands.flatMap((land, i) => [land, ...this.regions[i]])
            .filter(({ mask }) => mask).map(({ name, mask }) => ({ name, colour: mask }));
        return {
            about: 'x from the left and y from the top, both from 0 to 1; the colours are those of the mask, a layer lies around its x and y',
            places: (this.map.places ?? []).map(({ name, kind, at }) => ({ name, kind, ...share(at) })),
            regions,
            layers: (this.map.layers ?? []).map((layer) => {
                const [left, top, wide, high] = areaOf(layer);
                return { name: layer.name, ...share([left + wide / 2, top + high / 2]), width: wide / width, height: high / height };
            }),
        };
    }
}

// Mountains hide what stands behind them and fade into the ground at their feet.
const fade = (id, colour, strength) => `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">` +
    `<stop offset=".45" stop-color="${colour}" stop-opacity="${strength}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></linearGradient>`;

const svg = (drawing, area = [0, 0, width, height]) => `<svg xmlns="http://www.w3.org/2000/svg" width="${area[2]}" height="${area[3]}" viewBox="${area.join(' ')}">` +
    `<defs>${fade('slope', '#F1E6CE', 1)}${fade('shade', '#A98F68', 0.75)}</defs>${drawing}</svg>`;

// They end out of sight.
export function cells(seats, [left, top, wide, high]) {
    if (!seats.length) return [];
    const margin = 100;
    const diagram = Delaunay.from(seats.map(({ at }) => at))
        .voronoi([left - margin, top - margin, left + wide + margin, top + high + margin]);
    return seats.map((_, i) => diagram.cellPolygon(i).slice(0, -1));
}

export const sidesOf = (corners) => corners.map((corner, i) => [corner, corners[(i + 1) % corners.length]]);

// Draws spots until enough lie apart from each other; the far ones come first.
function scatter(count, apart, draw) {
    const spots = [];
    for (let tries = 0; spots.length < count && tries < count * 30; ++tries) {
        const spot = draw();
        if (spots.every(([x, y]) => Math.hypot(x - spot[0], (y - spot[1]) * 1.6) > apart)) spots.push(spot);
    }
    return spots.sort((a, b) => a[1] - b[1]);
}

function drawPeak(x, y, tall, random, seed) {
    const wide = tall * (0.68 + random() * 0.22);
    const lean = (random() - 0.5) * tall * 0.2;
    const top = [x + lean, y - tall];
    const side = (to, bulge) => curve([top, [(top[0] + to[0]) / 2 + bulge, (top[1] + to[1]) / 2], to], { step: 3 })
        .map((point) => crumple(point, 9, tall * 0.045, seed, 2));
    const [left, right] = [side([x - wide, y], wide * 0.12), side([x + wide, y], -wide * 0.1)];
    const ridge = curve([top, [x + lean * 0.3 + wide * 0.1, y - tall * 0.6], [x - wide * 0.06, y - tall * 0.34], [x + wide * 0.08, y - tall * 0.06]], { step: 3 });
    const shade = [...ridge, ...[...right].reverse()];
    const lines = [0.2, 0.36, 0.52, 0.68, 0.84].map((t) => {
        const from = right[Math.floor(t * (right.length - 1))];
        return stroke(curve([from, [from[0] - wide * 0.22 * t - 1, from[1] + tall * 0.1]], { step: 2 }), 1.5, colours.ink, { seed });
    });
    return fill([...left.slice().reverse(), ...right], 'url(#slope)') + fill(shade, 'url(#shade)') + lines.join('') +
        stroke(ridge, 1.3, colours.soft, { seed }) + stroke(left, 1.8, colours.ink, { seed }) + stroke(right, 2.6, colours.ink, { seed });
}

function drawTree(x, y, tall, seed) {
    const half = tall * 0.36;
    const crown = [[x, y - tall], [x + half, y - tall * 0.22], [x - half, y - tall * 0.22]];
    return `<path d="M${x.toFixed(1)},${y.toFixed(1)}v${(-tall * 0.3).toFixed(1)}" stroke="#4F5B42" stroke-width="1.3"/>` +
        fill(crown, seed % 3 ? '#93A27F' : '#7F9070', 'stroke="#4F5B42" stroke-width="1" stroke-linejoin="round"');
}

// Ploughed ground: patches of furrows, each with a direction of its own.
function drawFields({ around: [x, y], patches, spread }, random) {
    const spots = scatter(patches, 24, () =>
        [x + (random() * 2 - 1) * spread[0], y + (random() * 2 - 1) * spread[1], Math.floor(random() * 4)]);
    return spots.map(([left, top, way]) => {
        const furrows = [-9, -5.4, -1.8, 1.8, 5.4, 9].map((off) => `M${-12 + way},${off}H${13 - way}`).join('');
        return `<path d="${furrows}" transform="translate(${left.toFixed(1)} ${top.toFixed(1)}) skewX(-16) rotate(${way * 38 - 50})" ` +
            `fill="none" stroke="${colours.brass}" stroke-opacity=".75" stroke-width="1.3"/>`;
    }).join('');
}

// Where a railway is to go: the pegs are in the ground.
const drawSurvey = (stations) =>
    `<path d="${pathOf(railwayOf(stations))}" fill="none" stroke="${colours.soft}" stroke-width="2" stroke-linecap="round" stroke-dasharray="0.1 7"/>`;

const drawWaterBorder = (line) =>
    `<path d="${pathOf(line)}" fill="none" stroke="${colours.seaText}" stroke-opacity=".75" stroke-width="1.8" stroke-linecap="round" stroke-dasharray="0.1 8"/>`;

const railwayOf = (stations) => curve(stations, { step: 8 }).map((point) => crumple(point, 120, 9, 40, 2));

const drawTown = ([x, y]) =>
    `<circle cx="${x}" cy="${y}" r="5" fill="${colours.light}" stroke="${colours.ink}" stroke-width="1.8"/>`;

// Thin letters look paler than their ink: a little more of it all around.
const italic = (fill, spacing, pen = 0.8) => (size) =>
    `font-family="Lora" font-style="italic" font-size="${size}" letter-spacing="${size * spacing}" fill="${fill}" stroke="${fill}" stroke-width="${pen}"`;
const blueInk = '#25414F'; // waters are named in it
const lettering = {
    country: (size) => `font-family="Playfair Display" font-weight="700" font-size="${size}" letter-spacing="${size * 0.34}" fill="${colours.soft}"`,
    sea: italic(blueInk, 0.2),
    land: italic('#40382E', 0.12),
};

function drawName({ text, at: [x, y], kind, size, turn = 0 }) {
    return `<text x="${x}" y="${y}" text-anchor="middle" transform="rotate(${turn} ${x} ${y})" ${lettering[kind](size)}>${text}</text>`;
}

// On a breath of paper: supply lines and borders run below it.
export function drawTileName(name) {
    const write = (colour, pen, opacity) => `<text x="120" y="26" text-anchor="middle" ${italic(colour, 0.1, pen)(19)} ` +
        `stroke-linejoin="round" opacity="${opacity}">${name}</text>`;
    return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="40">${write(colours.light, 6, 0.6)}${write(colours.ink, 0.8, 1)}</svg>`;
}

function drawCompass([x, y, size]) {
    const ray = (angle, reach, half) => {
        const turn = (a, r) => [x + Math.sin(a) * r, y - Math.cos(a) * r];
        const [tip, left, right] = [turn(angle, reach), turn(angle - Math.PI / 4, half), turn(angle + Math.PI / 4, half)];
        return fill([tip, left, [x, y]], colours.light) + fill([tip, right, [x, y]], colours.seaText) +
            `<path d="${pathOf([tip, left, [x, y], right], true)}" fill="none" stroke="${colours.seaText}" stroke-width="1.2" stroke-linejoin="round"/>`;
    };
    const quarter = Math.PI / 2;
    return `<g opacity=".9"><circle cx="${x}" cy="${y}" r="${size * 0.62}" fill="none" stroke="${colours.seaText}" stroke-width="1.2"/>` +
        `<circle cx="${x}" cy="${y}" r="${size * 0.56}" fill="none" stroke="${colours.seaText}" stroke-width="2.4" stroke-dasharray="1.4 5.6"/>` +
        [0.5, 1.5, 2.5, 3.5].map((k) => ray(k * quarter, size * 0.56, size * 0.13)).join('') +
        [0, 1, 2, 3].map((k) => ray(k * quarter, size, size * 0.16)).join('') +
        `<text x="${x}" y="${y - size * 1.12}" text-anchor="middle" font-family="Playfair Display" font-weight="700" font-size="${size * 0.34}" fill="${blueInk}">N</text></g>`;
}
