// A provider of accounts for tests, at PORT. Nobody types anything there: the browser's header "From" says whose it is, and
// without it the player cancels. An address that begins with "claimed" isn't confirmed.
import Provider, { interactionPolicy } from 'oidc-provider';

console.info = console.warn = () => {}; // it reminds of what tests don't need
const port = process.env.PORT;
const policy = interactionPolicy.base();
policy.add(new interactionPolicy.Prompt({ name: 'select_account', requestable: true }), 0);
const provider = new Provider(`http://127.0.0.1:${port}`, {
    clients: [{ client_id: 'velmarch', client_secret: 'secret', application_type: 'native', redirect_uris: ['http://127.0.0.1/'] }],
    claims: { openid: ['sub', 'email', 'email_verified'] },
    conformIdTokenClaims: false,
    pkce: { required: () => true, methods: ['S256'] },
    features: { devInteractions: { enabled: false } },
    interactions: { policy, url: () => '/interaction' },
    findAccount: (_, email) => ({
        accountId: email, claims: () => ({ sub: email, email, email_verified: !email.startsWith('claimed') }),
    }),
    async loadExistingGrant({ oidc }) {
        const grant = new oidc.provider.Grant({ clientId: oidc.client.clientId, accountId: oidc.session.accountId });
        grant.addOIDCScope('openid email');
        await grant.save();
        return grant;
    },
});
provider.use(({ path, req, res }, next) => {
    if (path !== '/interaction') return next();
    const { from } = req.headers;
    return provider.interactionFinished(req, res, from ? { select_account: {}, login: { accountId: from }, consent: {} } : { error: 'access_denied' });
});
provider.listen(port, '127.0.0.1');
