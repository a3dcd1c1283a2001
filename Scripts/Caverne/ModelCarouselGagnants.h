#pragma once

/// The winners of gifts, as they pass by.
class ModelCarouselGagnants {
public:
    static int Total;
};
