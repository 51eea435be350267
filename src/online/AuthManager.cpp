#include "online/AuthManager.h"

// Nobody can sign in yet.
bool AuthManager::IsSignedIn() {
    return false;
}
