// A browser for tests, also as a program: node testBrowser.mjs ADDRESS [WHOSE]. It goes wherever it is sent, and tells
// where that ended.
export async function browse(address, whose = '') {
    const cookies = new Map();
    for (let next = address; next; ) {
        address = next;
        const headers = { Cookie: [...cookies.values()].join('; '), ...(whose && { From: whose }) };
        const answer = await fetch(address, { redirect: 'manual', headers }).catch(() => null); // nobody may be there
        for (const cookie of answer?.headers.getSetCookie() ?? []) cookies.set(cookie.split('=')[0], cookie.split(';')[0]);
        const location = answer?.headers.get('location');
        next = location && new URL(location, address).href;
    }
    return address;
}

if (process.argv[2]) console.log(await browse(...process.argv.slice(2)));
