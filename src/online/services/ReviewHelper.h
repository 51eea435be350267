#pragma once

#include "platform/scene/Task.h"

// Asks once an installation whether the player enjoys the game. Who does is sent on to the store's own
// question.
class ReviewHelper {
public:
    static void RequestReview();
    static bool CanRequestReview();

    static void RegisterPositive();
    static void RegisterNegative();
    static void RegisterSkip();

    static Task<> RequestStoreReview();
};
