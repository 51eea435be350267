// Who guesses, or has mails sent to others, is stopped by all servers of one database.
const { isIPv6 } = require('node:net');
const { setTimeout: pause } = require('node:timers/promises');
const { refuse } = require('./checks.js');
const { query } = require('./database.js');

const perMinute = {
    signIn: 20, signUp: 10, askGoogle: 20, signInWithGoogle: 20, resetPassword: 5, changeEmail: 5, confirmEmail: 5, choosePassword: 5,
};
const mailsPerHour = 5;
const freeGuesses = 5;
const requestsAtOnce = 20; // of one line
const backupsAtOnce = 5; // of those: each takes up to 60 MB here; a device moves one after the other
const longestPause = 3000; // milliseconds; the game waits ten seconds for an answer

async function countOf(who, what) {
    const [{ count }] = await query(
        `INSERT INTO attempts VALUES ($1, $2)
         ON CONFLICT (caller, request) DO UPDATE SET count = attempts.count + 1 RETURNING count`, who, what);
    return count;
}

// A home has up to 2^72 addresses of IPv6: all that begin alike. Behind a shorter beginning are neighbours, or thousands of
// phones, and one of them could stop all others.
function lineOf({ headers }) {
    const address = headers['x-forwarded-for']?.split(',').at(-1).trim();
    if (!isIPv6(address) || address.includes('.')) return address;
    const [start, end] = address.split('::').map(part => part.split(':'));
    const zeros = end ? Array(8 - start.length - end.length).fill('0') : [];
    return [...start, ...zeros, ...(end ?? [])].map(part => part.padStart(4, '0')).join('').slice(0, 14);
}

async function allowRequest(name, request) {
    const line = lineOf(request);
    if (line && perMinute[name] && (await countOf(line, name)) > perMinute[name])
        refuse(100, 'Too many requests. Please wait a minute.');
}

// The last mail still lies there, and its link holds as long. Each kind counts for itself: who knows a password
// could use up the mails with which its owner chooses another.
async function allowMail(kind, address) {
    if ((await countOf(address, `${kind} by mail`)) > mailsPerHour) refuse(100, 'This address got many mails lately. Please look there.');
}

// Guesses from many places make an account answer later. It refuses nobody, or strangers could lock the owner out.
async function delayGuess(address) {
    const guesses = await countOf(address, 'password');
    if (guesses > freeGuesses) await pause(Math.min(250 * (guesses - freeGuesses), longestPause));
}
const forgetGuesses = address => query(`DELETE FROM attempts WHERE caller = $1 AND request = 'password'`, address);

// A request counts until the work is done and the answer read, or its reader gone. One that was sent before the answer to
// another one has no connection yet, and wouldn't hear that it breaks: it would count for ever.
const atWork = []; // for whom each is
async function allowAtOnce(most, whom, response, work) {
    const count = atWork.filter(other => other === whom).length;
    if (!response.socket || response.destroyed || count >= most) refuse(100, 'Too many requests at once. Please wait a minute.');
    const closed = new Promise(resolve => response.once('close', resolve));
    atWork.push(whom);
    try {
        return await work();
    } finally {
        closed.then(() => atWork.splice(atWork.indexOf(whom), 1));
    }
}

// Whoever sends many, or reads the answers slowly, would take the time and the memory of all others.
const allowLine = (request, response, work) =>
    lineOf(request) ? allowAtOnce(requestsAtOnce, lineOf(request), response, work) : work();
const allowBackup = (player, request, response, work) =>
    allowAtOnce(backupsAtOnce, `backups of ${lineOf(request) ?? player}`, response, work);

module.exports = { allowMail, allowRequest, allowLine, allowBackup, delayGuess, forgetGuesses };
