#pragma once
#include "Scripts/Utilities/Json.h"

/// Reads the replies of the pusher's services.
class FromServicesPusher {
public:
    static Json LastDatas;  ///< the last reply's block
};
