#pragma once

class Json;

/// The mascot's timed bonus.
class ModelMinuteGrumbo {
public:
    static void MinuteGrumboDispoFromServerDatas(const Json& reply);
};
