#pragma once

#include "narrative/records/flow/StoryFragmentData.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <vector>

// One playing of a part of the story: of a fragment, or of what a script lays over one, such as decrees.
//
// Parts that run lie on each other, and only the one on top plays. GameFlowManager keeps them.
struct RunningPart : Referable {
    explicit RunningPart(const Ref<StoryFragmentData>& fragment = nullptr) : fragment(fragment) {}

    virtual void Play() {} // it lies on top: at first, and again once all above it have ended
    virtual void Rest() {} // another part covers it

    Ref<StoryFragmentData> fragment; // none for what no step offers
    bool isAnswered = false;         // all that is left is to carry the answer out
    bool isKept = false;             // a save tells that it was played: only its end is left
    bool isDuringWar = false;        // an operation of the war, or what lies on it, has opened it
    // What counts then, although the story doesn't go on before all that the part covers has ended.
    std::vector<std::function<void()>> onEnd;
};
