// The war map: a part of another map drawn larger, divided into tiles. Each tile gets a mesh, which covers it, and a
// mask, whose opacity tells how far inside its border a place lies: a half is the border itself. Its name is a picture
// of its own, which lies over all that is drawn on the map.
import { Delaunay } from 'd3-delaunay';
import fs from 'node:fs';
import path from 'node:path';
import { colours, crumple, straight } from './ink.mjs';
import { cells, drawTileName, MapDrawing, readMaps, sidesOf } from './maps.mjs';
import { renderPicture, writePixels } from './render.mjs';

export const sources = ['maps.mjs', 'traces.mjs', 'ink.mjs', 'render.mjs'];

const [width, height] = [1920, 1080];
// Higher than the map: some tiles reach out of it, and their washes show only on the sheet.
const sheet = [0, -20, width, height + 40];
const pictureWidth = 3072;
const widthAround = 2560;
// The map's size in the world.
const [worldWidth, worldHeight] = [0.62, 0.5426];
const unitsOfPixel = 2;
const heightOverSheet = 0.0004; // or both would flicker through each other
const reach = 24; // units on both sides of a border that a mask tells apart
const nameWidth = 480;

export const jobs = () => {
    const { Base, War } = readMaps();
    const drawing = { files: ['loadable/Maps/War.png'], Base, War };
    return [
        drawing,
        { ...drawing, files: ['loadable/Maps/War_around.png'], isAround: true },
        ...War.tiles.map(({ name }) => ({ files: ['.png', '.mesh', ' name.png'].map((ending) => `loadable/War/Tiles/${name}${ending}`), Base, War, name })),
    ];
};

export function make({ files: [file, mesh, lettering], Base, War, isAround, name }, root) {
    const map = enlarge(Base, War);
    if (!name) {
        const drawing = new MapDrawing(map, isAround ? map.around : sheet);
        return renderPicture(drawing.draw(), path.join(root, file), isAround ? widthAround : pictureWidth);
    }
    const tile = measure(map, War.tiles.find((candidate) => candidate.name === name));
    fs.writeFileSync(path.join(root, file), paintMask(tile));
    fs.writeFileSync(path.join(root, mesh), writeMesh(tile));
    renderPicture(drawTileName(name), path.join(root, lettering), nameWidth);
}

// The pen stays as it is: places grow apart, lines and letters don't grow.
function enlarge(base, war) {
    const [left, top, wide] = war.window;
    const scale = width / wide;
    const at = ([x, y]) => [(x - left) * scale, (y - top) * scale];
    const back = ([x, y]) => [x / scale + left, y / scale + top];
    const grown = (items = []) => items.map(({ around, spread, ridge, ...rest }) => ({
        ...rest,
        ...(around && { around: at(around), spread: spread.map((length) => length * scale) }),
        ...(ridge && { ridge: ridge.map(at), spread: spread * scale }),
    }));
    const { size, amount, seed } = base.ground;
    const tilesOf = (kind) => [
        ...war.tiles.filter((tile) => tile.kind === kind).map((tile) => ({ ...tile, at: at(tile.at) })),
        ...war.beyond[kind].map((place) => ({ at: at(place), colour: colours.quietLand })),
    ];
    return {
        seed: base.seed,
        around: war.around,
        bend: (point) => at(crumple(back(point), size, amount, seed, 6)),
        bendBorder: (point) => crumple(crumple(point, 170, 30, 12, 3), 46, 9, 31, 3),
        lands: base.lands.map((land) => ({ ...land, shape: land.shape.map(at), seats: land.seats && tilesOf('land'), accent: colours.soft })),
        waters: tilesOf('sea'),
        rivers: base.rivers.map((river) => ({ ...river, course: river.course.map(at) })),
        railways: base.railways.map((line) => line.map(at)),
        surveyed: base.surveyed.map((line) => line.map(at)),
        mountains: grown(war.mountains),
        woods: grown(war.woods),
        fields: grown(war.fields),
        names: war.names.map((name) => ({ ...name, at: at(name.at) })),
    };
}

// --- tiles

// Where a tile lies, and how far inside of it each pixel of its surroundings is.
function measure(map, { name, kind }) {
    const seats = kind === 'sea' ? map.waters : map.lands.find(({ seats: own }) => own).seats;
    const index = seats.findIndex((seat) => seat.name === name);
    const border = sidesOf(cells(seats, map.around)[index]).flatMap(([from, to]) => straight(from, to).slice(0, -1)).map(map.bendBorder);
    const coasts = new MapDrawing(map).lands.filter(({ seats: own }) => kind === 'sea' || own).map(({ coast }) => coast);
    const insideCell = depthIn(border);
    const depths = coasts.map(depthIn);
    const depth = (point) => Math.min(insideCell(point),
        kind === 'sea' ? Math.min(...depths.map((inLand) => -inLand(point))) : depths[0](point));

    const ends = (axis) => border.map((point) => point[axis]);
    const [left, top] = [0, 1].map((axis) => Math.floor(Math.min(...ends(axis)) - reach));
    const [columns, rows] = [0, 1].map((axis) => Math.ceil((Math.max(...ends(axis)) + reach - [left, top][axis]) / unitsOfPixel));
    const pixels = Array.from({ length: rows }, (_, row) => Array.from({ length: columns }, (_, column) =>
        depth([left + (column + 0.5) * unitsOfPixel, top + (row + 0.5) * unitsOfPixel])));
    return cut({ seat: seats[index].at, left, top, pixels });
}

// Without the rows and columns in which nothing of the tile lies: land hides most of some waters.
function cut({ seat, left, top, pixels }) {
    const isUsed = (depths) => depths.some((depth) => depth > -reach);
    const usedRows = pixels.flatMap((row, y) => isUsed(row) ? [y] : []);
    const usedColumns = pixels[0].flatMap((_, x) => isUsed(pixels.map((row) => row[x])) ? [x] : []);
    const [x, y] = [usedColumns[0], usedRows[0]];
    const kept = pixels.slice(y, usedRows.at(-1) + 1).map((row) => row.slice(x, usedColumns.at(-1) + 1));
    return {
        seat, left: left + x * unitsOfPixel, top: top + y * unitsOfPixel,
        columns: kept[0].length, rows: kept.length, pixels: kept,
    };
}

// The distance from a closed line, below zero outside of it.
function depthIn(line) {
    const nearest = Delaunay.from(line);
    let found = 0;
    return (point) => {
        found = nearest.find(...point, found);
        const away = Math.min(...[-1, 1].map((side) => distanceTo(point, line[found], line.at((found + side) % line.length))));
        return isInside(point, line) ? away : -away;
    };
}

function distanceTo([x, y], [x1, y1], [x2, y2]) {
    const [dx, dy] = [x2 - x1, y2 - y1];
    const along = Math.max(0, Math.min(1, ((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy || 1)));
    return Math.hypot(x1 + dx * along - x, y1 + dy * along - y);
}

function isInside([x, y], line) {
    let inside = false;
    line.forEach(([x1, y1], i) => {
        const [x2, y2] = line.at(i - 1);
        if (y1 > y !== y2 > y && x < (x2 - x1) * (y - y1) / (y2 - y1) + x1) inside = !inside;
    });
    return inside;
}

function paintMask({ columns, rows, pixels }) {
    const bytes = Buffer.alloc(columns * rows * 4, 255);
    pixels.flat().forEach((depth, i) => { bytes[i * 4 + 3] = Math.max(0, Math.min(255, Math.round(127.5 + depth / reach * 127.5))); });
    return writePixels({ width: columns, height: rows, pixels: bytes });
}

// The hull of what belongs to the tile, around its seat.
function writeMesh({ seat, left, top, columns, rows, pixels }) {
    const corners = pixels.flatMap((row, y) => {
        const inside = row.flatMap((depth, x) => depth > -reach / 4 ? [x] : []);
        return inside.length ? [[inside[0], y], [inside[0], y + 1], [inside.at(-1) + 1, y], [inside.at(-1) + 1, y + 1]] : [];
    });
    const hull = [...Delaunay.from(corners).hull].map((i) => corners[i]);
    const points = hull.map(([x, y]) => [
        (left + x * unitsOfPixel - seat[0]) / width * worldWidth, heightOverSheet, (seat[1] - top - y * unitsOfPixel) / height * worldHeight,
        x / columns, 1 - y / rows,
    ]);
    return points.map((point) => `point ${point.map((number) => +number.toFixed(5)).join(' ')}\n`).join('') +
        `face ${points.map((_, i) => i).join(' ')}\n`;
}
