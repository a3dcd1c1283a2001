#pragma once
#include "engine/core/Task.h"

/// The store's own question for a review.
class AndroidInAppReview {
public:
    static Task<bool> OpenAppReview();  ///< false when something went wrong; whether anything was shown is not told
};
