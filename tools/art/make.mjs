// Makes every product of the art and sound tools into the folder given.
//
// Each craft lists its jobs; a job is plain data that names the files it
// makes. Jobs whose data and sources haven't changed since they were last done
// are left alone, the rest are shared among worker threads.
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';
import { isMainThread, parentPort, Worker, workerData } from 'node:worker_threads';

const here = path.dirname(fileURLToPath(import.meta.url));

// The longest work comes first, so that no worker is left with it at the end.
const crafts = ['../sound/music.mjs', 'maps.mjs', 'war.mjs', 'interface.mjs', '../sound/effects.mjs', 'scenes.mjs', 'props.mjs', 'battlefield.mjs', 'office.mjs', 'keepsakes.mjs', 'portraits.mjs', 'cabinet.mjs', 'icons.mjs', 'fonts.mjs'];

if (isMainThread) {
    await makeAll(process.argv[2]);
} else {
    parentPort.on('message', async ({ craft, job }) => {
        await (await import(path.join(here, craft))).make(job, workerData.root);
        parentPort.postMessage('done');
    });
}

async function makeAll(root) {
    const started = Date.now();
    const ledgerPath = path.join(root, '.ledger.json');
    const ledger = fs.existsSync(ledgerPath) ? JSON.parse(fs.readFileSync(ledgerPath, 'utf8')) : {};
    const work = (await listWork()).map((item) => ({ ...item, name: item.job.files.join('|') }));

    removeLeftovers(root, Object.keys(ledger), work);
    const isFresh = ({ name, key, job }) =>
        ledger[name] === key && job.files.every((file) => fs.existsSync(path.join(root, file)));
    const stale = work.filter((item) => !isFresh(item));
    const done = Object.fromEntries(work.filter(isFresh).map(({ name, key }) => [name, key]));

    const keepLedger = () => fs.writeFileSync(ledgerPath, JSON.stringify(done, null, 1));
    keepLedger(); // a crash leaves no time for it, and products half done
    for (const signal of ['SIGINT', 'SIGTERM']) {
        process.on(signal, () => { keepLedger(); process.exit(1); }); // the next start goes on from there
    }
    tellProgress(0, stale.length);
    let count = 0;
    try {
        await shareOut(stale, root, ({ name, key }) => {
            done[name] = key;
            tellProgress(++count, stale.length);
        });
    } finally {
        keepLedger();
    }
    const seconds = ((Date.now() - started) / 1000).toFixed(1);
    console.log(`art: made ${stale.length} of ${work.length} products in ${seconds} s`);
}

// A bar for people; a log gets one line.
function tellProgress(count, all) {
    if (all === 0) return;
    const width = 40;
    const bar = '#'.repeat(Math.round((width * count) / all)).padEnd(width, '.');
    if (process.stdout.isTTY) process.stdout.write(`\rart: drawing and composing ${bar} ${count} of ${all} ${count === all ? '\n' : ''}`);
    else if (count === 0) console.log(`art: drawing and composing ${all} products`);
}

// A job's key changes with its data and with every source of its craft.
async function listWork() {
    const work = [];
    for (const craft of crafts) {
        const { jobs, sources = [] } = await import(path.join(here, craft));
        const texts = [craft, ...sources].map((file) => fs.readFileSync(path.join(here, file)));
        for (const job of jobs()) {
            const hash = createHash('sha1');
            texts.forEach((text) => hash.update(text));
            work.push({ craft, job, key: hash.update(JSON.stringify(job)).digest('hex') });
        }
    }
    return work;
}

function removeLeftovers(root, oldNames, work) {
    const wanted = new Set(work.flatMap(({ job }) => job.files));
    const made = oldNames.flatMap((name) => name.split('|'));
    made.filter((file) => !wanted.has(file)).forEach((file) => fs.rmSync(path.join(root, file), { force: true }));
}

function shareOut(work, root, onDone) {
    const queue = [...work];
    const runWorker = () => new Promise((resolve, reject) => {
        const worker = new Worker(fileURLToPath(import.meta.url), { workerData: { root } });
        let item;
        const next = () => {
            item = queue.shift();
            if (!item) return worker.terminate().then(resolve);
            for (const file of item.job.files) {
                fs.mkdirSync(path.dirname(path.join(root, file)), { recursive: true });
            }
            worker.postMessage({ craft: item.craft, job: item.job });
        };
        worker.on('message', () => { onDone(item); next(); });
        worker.on('error', (error) => {
            queue.length = 0;
            error.message = `${item.name}: ${error.message}`;
            reject(error);
        });
        next();
    });
    const workers = Math.min(os.availableParallelism(), work.length);
    return Promise.all(Array.from({ length: workers }, runWorker));
}
