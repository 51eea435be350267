#pragma once

// Asks the player for a review in the store, at most when its own rules allow it. This build has no store.
class ReviewHelper {
public:
    static void RequestReview();
};
