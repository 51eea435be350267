#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Task.h"

#include <functional>

// What comes by itself, as a promotion or a question about the account, waits for a moment in which nothing
// lies over the title page or the map.
class QuietMoment {
public:
    static bool IsNow();
    // Does it in the first such moment that lasts, unless the owner is gone by then.
    static Task<> Await(Ref<Referable> owner, std::function<void()> action);
    // What answers a press is told at once while the page with that button is open.
    static void AwaitUnlessOpen(const Ref<Component>& page, std::function<void()> tell);
};
