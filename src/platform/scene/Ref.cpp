#include "platform/scene/Ref.h"

#include <stdexcept>

void ThrowEmptyRef() {
    throw std::logic_error("A reference was used that is empty, or whose object is destroyed.");
}
