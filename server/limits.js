// Who guesses, or has mails sent to others, is stopped by all servers of one database.
const { isIPv6 } = require('node:net');
const { setTimeout: pause } = require('node:timers/promises');
const { refuse } = require('./checks.js');
const { query } = require('./database.js');

const perMinute = {
    signIn: 20, signUp: 10, askGoogle: 20, signInWithGoogle: 20, resetPassword: 5, changeEmail: 5, confirmEmail: 5, choosePassword: 5,
};
const mailsPerHour = 5;
const atOnce = 20; // HTTP/2 lets hundreds through, and all others would wait behind them
const freeGuesses = 5;
const longestPause = 3000; // milliseconds; the game waits ten seconds for an answer

async function countOf(who, what) {
    const [{ count }] = await query(
        `INSERT INTO attempts VALUES ($1, $2)
         ON CONFLICT (caller, request) DO UPDATE SET count = attempts.count + 1 RETURNING count`, who, what);
    return count;
}

// A home has up to 2^72 addresses of IPv6: all that begin alike. Behind a shorter beginning are neighbours, or thousands of
// phones, and one of them could stop all others.
function lineOf(address) {
    if (!isIPv6(address) || address.includes('.')) return address;
    const [start, end] = address.split('::').map(part => part.split(':'));
    const zeros = end ? Array(8 - start.length - end.length).fill('0') : [];
    return [...start, ...zeros, ...(end ?? [])].map(part => part.padStart(4, '0')).join('').slice(0, 14);
}

const atWork = []; // the line of each request
async function allowRequest(name, { headers }, response) {
    const caller = headers['x-forwarded-for']?.split(',').at(-1).trim();
    if (!caller) return;
    const line = lineOf(caller);
    if (atWork.filter(other => other === line).length >= atOnce) refuse(100, 'Too many requests at once. Please wait a moment.');
    atWork.push(line);
    response.once('close', () => atWork.splice(atWork.indexOf(line), 1));
    if (perMinute[name] && (await countOf(line, name)) > perMinute[name])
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

module.exports = { allowMail, allowRequest, delayGuess, forgetGuesses };
