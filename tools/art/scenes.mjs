// The story's pictures: ink scenes without a word in them.
import fs from 'node:fs';
import path from 'node:path';
import { engrave } from './engrave.mjs';
import { colours, frame } from './pen.mjs';
import { renderPicture, writePixels } from './render.mjs';
import { readStory } from './story.mjs';
import * as abroad from './scenes/abroad.mjs';
import * as cards from './scenes/cards.mjs';
import * as emblems from './scenes/emblems.mjs';
import * as places from './scenes/places.mjs';
import * as prologue from './scenes/prologue.mjs';
import * as vexla from './scenes/vexla.mjs';
import * as war from './scenes/war.mjs';

export const sources = ['engrave.mjs', 'ink.mjs', 'pen.mjs', 'render.mjs', 'icons.mjs', 'maps.mjs', 'maps.json', 'portraits.mjs', 'attires.mjs',
    'scenes/abroad.mjs', 'scenes/cards.mjs', 'scenes/emblems.mjs', 'scenes/places.mjs', 'scenes/prologue.mjs',
    'scenes/vexla.mjs', 'scenes/war.mjs', '../../assets/settings/signature.json'];

const readSignature = () => JSON.parse(fs.readFileSync(new URL('../../assets/settings/signature.json', import.meta.url), 'utf8'));

const wide = [1600, 900];
const square = [900, 900];
const flag = [900, 600];
const masthead = [1824, 300];
const tab = [360, 60];
const writing = [900, 260];
const banner = [300, 450];

// Each picture: its drawing, that drawing's size, the folders of the game that have it.
const scenes = {
    parliament_square: [prologue.drawParliamentSquare, wide, 'Prologue', 'Codex Entries', 'Tutorial', 'Tokens'],
    port_at_night: [prologue.drawPortAtNight, wide, 'Prologue', 'Codex Entries'],
    railway: [prologue.drawRailway, wide, 'Prologue', 'Codex Entries'],
    railway_in_may: [prologue.drawRailwayInMay, wide, 'Prologue'],
    ballot: [prologue.drawBallot, wide, 'Prologue'],
    strike: [prologue.drawStrike, wide, 'Prologue', 'Codex Entries'],
    cabinet_room: [prologue.drawCabinetRoom, wide, 'Prologue'],

    opera: [places.drawOpera, wide, 'Codex Entries'],
    navy: [places.drawNavy, wide, 'Codex Entries'],
    coal_ship: [places.drawCoalShip, wide, 'Codex Entries', 'Tokens'],
    grey_ship: [places.drawGreyShip, wide, 'Prologue', 'Codex Entries'],
    steel_town: [places.drawSteelTown, wide, 'Codex Entries'],
    mills_at_rest: [places.drawMillsAtRest, wide],
    end_of_the_line: [places.drawEndOfTheLine, wide, 'Prologue', 'Codex Entries'],
    signature: [() => places.drawSignature(readSignature()), writing, 'Character Details Panel', 'Reminder Panel'],

    rehearsal: [vexla.drawRehearsal, wide, 'Prologue'],
    gull_rocks: [vexla.drawLamp, wide, 'Prologue', 'Codex Entries'],
    gull_rocks_dark: [vexla.drawDarkLamp, wide, 'Prologue', 'Tokens'],
    gull_rocks_kept: [vexla.drawKeptLamp, wide, 'Prologue'],
    eleven_ships: [vexla.drawElevenShips, wide, 'Prologue'],
    beach: [vexla.drawBeach, wide, 'Prologue', 'Codex Entries', 'Tokens'],
    dinner: [vexla.drawDinner, wide, 'Prologue'],
    dinner_short: [vexla.drawShortDinner, wide, 'Prologue'],

    battery: [war.drawBattery, wide, 'War'],
    tanks: [war.drawTanks, wide, 'War'],
    ships: [war.drawShips, wide, 'War'],

    turn_winter: [cards.drawWinter, wide, 'Prologue'],
    turn_harbour: [cards.drawHarbourMorning, wide, 'Prologue', 'Codex Entries'],
    turn_assembly: [cards.drawAssembly, wide, 'Prologue'],
    decision_docks: [cards.drawDocks, wide, 'Paged Decision Panel'],
    decision_border: [cards.drawBorder, wide, 'Paged Decision Panel'],
    decision_bread: [cards.drawBreadQueue, wide, 'Paged Decision Panel'],

    saint_orne: [abroad.drawSaintOrne, wide, 'Prologue', 'Codex Entries', 'Tokens'],
    port_quill: [abroad.drawPortQuill, wide, 'Tokens'],
    orse: [abroad.drawOrse, wide, 'Tokens'],
    sarrana: [abroad.drawSarrana, wide, 'Tokens'],
    ship_in_fog: [abroad.drawShipInFog, wide, 'Tokens'],
    banner_kastmoor: [abroad.drawKastmoorBanner, banner, 'Tokens'],
    banner_vexla: [abroad.drawVexlaBanner, banner, 'Tokens'],
    banner_qdn: [abroad.drawQdnBanner, banner, 'Tokens'],
    banner_orsund: [abroad.drawOrsundBanner, banner, 'Tokens'],
    banner_telmar: [abroad.drawTelmarBanner, banner, 'Tokens'],
    queen: [abroad.drawQueen, square, 'Tokens'],
    committee: [abroad.drawCommittee, square, 'Tokens'],
    dukes: [abroad.drawDukes, square, 'Tokens'],
    doctor: [abroad.drawDoctor, square, 'Tokens'],

    story_kastmoor: [prologue.drawParliamentSquare, wide, 'Story Packs'],
    story_kastmoor_locked: [() => emblems.drawLocked(prologue.drawParliamentSquare()), wide, 'Story Packs'],
    story_vexla: [vexla.drawElevenShips, wide, 'Story Packs'],
    story_vexla_locked: [() => emblems.drawLocked(vexla.drawElevenShips()), wide, 'Story Packs'],
    newspaper_gazette: [emblems.drawGazette, masthead, 'News Panel'],
    newspaper_harbour_voice: [emblems.drawHarbourVoice, masthead, 'News Panel'],
    newspaper_courant: [emblems.drawCourant, masthead, 'News Panel'],
    tab_gazette: [() => emblems.drawTab('The Qoll Gazette', colours.light), tab, 'News Panel'],
    tab_gazette_chosen: [() => emblems.drawTab('The Qoll Gazette', colours.ink), tab, 'News Panel'],
    tab_harbour_voice: [() => emblems.drawTab('Harbour Voice', colours.light), tab, 'News Panel'],
    tab_harbour_voice_chosen: [() => emblems.drawTab('Harbour Voice', colours.ink), tab, 'News Panel'],
    tab_courant: [() => emblems.drawTab('Thursday Courant', colours.light), tab, 'News Panel'],
    tab_courant_chosen: [() => emblems.drawTab('Thursday Courant', colours.ink), tab, 'News Panel'],

    flag_kastmoor: [emblems.drawKastmoorFlag, flag, 'Codex Entries'],
    flag_vexla: [emblems.drawVexlaFlag, flag, 'Codex Entries'],
    flag_qdn: [emblems.drawQdnFlag, flag, 'Codex Entries'],
    flag_orsund: [emblems.drawOrsundFlag, flag, 'Codex Entries'],
    flag_telmar: [emblems.drawTelmarFlag, flag, 'Codex Entries'],
    letter: [emblems.drawLetter, square, 'Prologue'],
    background_study: [emblems.drawStudy, square, 'Character Customization', 'Tutorial'],
    background_harbour: [emblems.drawHarbourWindow, square, 'Character Customization'],
    background_mountains: [emblems.drawMountainWindow, square, 'Character Customization'],
    background_banner: [emblems.drawBanner, square, 'Character Customization'],
    background_wallpaper: [emblems.drawWallpaper, square, 'Character Customization'],
    background_paper: [emblems.drawPlainGround, square, 'Character Customization'],
};

// What is printed as well: in the newspapers the picture with which a turn begins and those of their own, in the
// encyclopaedia those of its articles.
const prints = {
    'News Panel': new Set(readStory().match(/(?<=(Transition|Engraving)ImageName=")\w+/g)),
    Engravings: new Set(readStory().match(/(?<=CodexImageName=")\w+/g)),
};

export const jobs = () => Object.entries(scenes).flatMap(([scene, [, , ...folders]]) => [
    ...(folders.length ? [{ files: folders.map((folder) => `loadable/${folder}/${scene}.png`), scene }] : []),
    ...Object.keys(prints).filter((folder) => prints[folder].has(scene))
        .map((folder) => ({ files: [`loadable/${folder}/${scene}.png`], scene, isPrint: true })),
]);

export function make({ files, scene, isPrint }, root) {
    const [draw, size] = scenes[scene];
    const drawing = frame(draw(), size);
    if (isPrint) fs.writeFileSync(path.join(root, files[0]), writePixels(engrave(drawing, { width: 864 })));
    else files.forEach((file) => renderPicture(drawing, path.join(root, file), size === square ? 512 : size[0]));
}
