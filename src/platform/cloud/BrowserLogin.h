#pragma once

#include "platform/cloud/CloudServer.h"

// One try of the player's to sign in with his Google account, in his browser: there he types no password into
// a game, and is often signed in already.
//
// It lasts until he cancels or begins another one. Nothing that comes later signs him in.
class BrowserLogin {
public:
    BrowserLogin();
    static void Cancel();

    // What the server needs to find out who he is. Whoever closes his browser never answers, so it ends after
    // ten minutes.
    Task<CloudAnswer<CloudDocument>> Ask() const;
    // What the server has opened for that. If it comes too late, it is closed again.
    CloudAnswer<CloudAccount> Accept(const CloudAnswer<CloudAccount>& account) const;

private:
    bool IsOver() const;

    int number;
};
