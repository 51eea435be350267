#pragma once

#include "flow/StoryFlow.h"

// What a script changes mostly shows once the part of the story that it stands in has ended: calls the method
// then, unless its component is gone.
template <typename Owner, typename... Parameters, typename... Arguments>
void AtStoryFragmentEnd(Owner* owner, void (Owner::*change)(Parameters...), Arguments... arguments) {
    StoryFlow::Current()->RegisterToOnNextStoryFragmentEnd([owner = Ref<Owner>(owner), change, arguments...] {
        if (owner)
            (owner.Get()->*change)(arguments...);
    });
}

// The same for a static method.
template <typename... Parameters, typename... Arguments>
void AtStoryFragmentEnd(void (*change)(Parameters...), Arguments... arguments) {
    StoryFlow::Current()->RegisterToOnNextStoryFragmentEnd([change, arguments...] { change(arguments...); });
}
