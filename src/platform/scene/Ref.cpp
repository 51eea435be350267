#include "platform/scene/Ref.h"

#include <stdexcept>

void ThrowEmptyRef() {
    throw std::logic_error("A reference was used that is empty, or whose object is destroyed.");
}

void Life::End(Life* life) {
    if (Referable* owned = life->owned) {
        life->isAlive = false;
        owned->life = nullptr;
        delete owned;
    }
    delete life;
}
