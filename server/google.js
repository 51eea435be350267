// Signing in with a Google account. The player does that in his browser, which takes the answer to the game, at a port
// of his own machine; the game hands it in here, where the secret is. Another provider of OpenID Connect will do.
const { Issuer, generators } = require('openid-client');
const { refuse } = require('./checks.js');

const { GOOGLE_ID, GOOGLE_SECRET, GOOGLE_ISSUER = 'https://accounts.google.com' } = process.env;
const hasGoogle = Boolean(GOOGLE_ID && GOOGLE_SECRET);

// What the provider says of itself is read each time: a wrong answer of his spoils one try, not all until the next start.
async function findClient() {
    if (!hasGoogle) refuse(142, 'This server knows no Google accounts.');
    const { Client } = await Issuer.discover(GOOGLE_ISSUER);
    return new Client({ client_id: GOOGLE_ID, client_secret: GOOGLE_SECRET });
}

// Nowhere else does an answer go.
function playersMachine(port) {
    if (!/^[1-9]\d{0,4}$/.test(port)) refuse(142, 'There is no such port.');
    return `http://127.0.0.1:${port}/`;
}

// An address for the browser. The rest stays with the game, whose question nobody else can use the answer to.
async function questionFor({ port }) {
    const redirectUri = playersMachine(port);
    const provider = await findClient();
    const [state, nonce, verifier] = [generators.state(), generators.nonce(), generators.codeVerifier()];
    const address = provider.authorizationUrl({
        redirect_uri: redirectUri, scope: 'openid email', state, nonce, prompt: 'select_account', // several may share a browser
        code_challenge: generators.codeChallenge(verifier), code_challenge_method: 'S256',
    });
    return { address, port, state, nonce, verifier };
}

// Who has answered: an address can change hands, an identity can't. Only a code counts, which the provider itself must know.
async function personIn({ port, answer, state, nonce, verifier }) {
    const redirectUri = playersMachine(port);
    const provider = await findClient();
    const { code, iss: from, state: to } = provider.callbackParams(`/?${answer}`);
    const checks = { state, nonce, code_verifier: verifier, response_type: 'code' };
    const tokens = await provider.callback(redirectUri, { code, iss: from, state: to }, checks).catch(error => {
        if (error.error === 'invalid_grant' || error.params || error.jwt) refuse(101, 'An internal error has occurred.');
        throw error; // the provider is out of reach, or refuses this server
    });
    const { iss, sub, email = '', email_verified: isVerified } = tokens.claims();
    return { identity: `${iss} ${sub}`, email: isVerified === true ? email : '' };
}

module.exports = { hasGoogle, personIn, questionFor };
