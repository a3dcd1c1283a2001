#pragma once
#include "engine/core/Task.h"

/// The store's own question for a review. This system has no store: nobody is asked.
class AndroidInAppReview {
public:
    static Task<bool> OpenAppReview() { co_return false; }
};
