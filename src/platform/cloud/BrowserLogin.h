#pragma once

#include "platform/cloud/CloudServer.h"

// Has the player sign in with his Google account, in his browser: there he types no password into a game, and
// is often signed in already.
class BrowserLogin {
public:
    // What the server needs to find out who he is. Whoever closes his browser never answers, so it ends after
    // ten minutes, and with the next one.
    static Task<CloudAnswer<CloudDocument>> Ask();
    static void Cancel();
};
