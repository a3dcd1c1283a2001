#pragma once
#include "engine/core/Action.h"

class Json;

/// The winners of gifts, as they pass by.
class ModelCarouselGagnants {
public:
    static void FromPHPDatas(const Json& datas);
    static int Total;
    static void Get(const Action<>& onComplete) { onComplete(); }  ///< asks the server for them
};
