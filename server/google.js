// Signing in with a Google account. The player does that in his browser, which takes the answer to the game, at a port
// of his own machine; the game hands it in here, where the secret is. Another provider of OpenID Connect will do.
const { Issuer, generators } = require('openid-client');
const { addressIn, refuse } = require('./checks.js');

const { GOOGLE_ID, GOOGLE_SECRET, GOOGLE_ISSUER = 'https://accounts.google.com' } = process.env;

// What the provider says of itself is read once, as soon as it answers.
let client;
async function findClient() {
    if (!GOOGLE_ID) refuse(142, 'This server knows no Google accounts.');
    if (!client) {
        const { Client } = await Issuer.discover(GOOGLE_ISSUER);
        client = new Client({ client_id: GOOGLE_ID, client_secret: GOOGLE_SECRET });
    }
    return client;
}

// Nowhere else does an answer go.
function playersMachine(port) {
    if (!/^\d{1,5}$/.test(port)) refuse(142, 'There is no such port.');
    return `http://127.0.0.1:${port}/`;
}

// An address for the browser. The rest stays with the game, whose question nobody else can use the answer to.
async function questionFor({ port }) {
    const redirectUri = playersMachine(port);
    const provider = await findClient();
    const [state, nonce, verifier] = [generators.state(), generators.nonce(), generators.codeVerifier()];
    const address = provider.authorizationUrl({
        redirect_uri: redirectUri, scope: 'openid email', state, nonce,
        code_challenge: generators.codeChallenge(verifier), code_challenge_method: 'S256',
    });
    return { address, port, state, nonce, verifier };
}

// Who has answered: an address can change hands, an identity can't.
async function personIn({ port, answer, state, nonce, verifier }) {
    const redirectUri = playersMachine(port);
    const provider = await findClient();
    const checks = { state, nonce, code_verifier: verifier, response_type: 'code' };
    const tokens = await provider.callback(redirectUri, provider.callbackParams(`/?${answer}`), checks).catch(error => {
        if (error.error === 'invalid_grant' || error.params || error.jwt) refuse(101, 'An internal error has occurred.');
        throw error; // the provider is out of reach, or refuses this server
    });
    const { iss, sub, email, email_verified: isVerified } = tokens.claims();
    return { identity: `${iss} ${sub}`, email: isVerified === true && addressIn(email) };
}

module.exports = { hasGoogle: Boolean(GOOGLE_ID), personIn, questionFor };
